using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Lobby;
using Client.Features.Lobby.Inventory;
using Client.Features.Skills;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Locks;

namespace Client.Features.Ballers;

/// <summary>The screen of a single athlete, which takes the place of the row: who is on it, and how they stand.</summary>
internal sealed class BallerScreenControl(BaseClient client, BallersCollectionModule collection) : ClientPart(client)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    private readonly AthleteSceneDataRecord _athleteScene = client.GetRecord<AthleteSceneDataRecord>();
    private readonly BallersCollectionComponentsDataRecord _components = client.GetRecord<BallersCollectionComponentsDataRecord>();
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ISkillInfoModule _skillInfo = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    [Neighbour] private readonly IPlayerInventoryModule _inventory = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private readonly SkinSlots _skinSlots = new(client);
    private GBBallerScreen? _screen;
    private bool _showAssignButton;

    public bool IsOpen => _screen.IsOpen();

    /// <summary>And not only waiting behind another room.</summary>
    public bool IsVisible => _screen.IsOpen() && _screen.SceneObject.IsActive;

    /// <summary>The athlete on the screen, as the server last described them.</summary>
    public BallerScreenData Baller
    {
        get => _data.OpenedBallerScreenData!;
        private set
        {
            value.Athlete.AthleteMetaData = _athletes.GetAthleteDataByTemplateId(value.Athlete.TemplateId);
            _data.OpenedBallerScreenData = value;
        }
    }

    public bool IsShown(string templateId) => IsOpen && Baller.Athlete.TemplateId == templateId;

    public async Task<bool> HandleBallerScreenRequest(string ballerIdentifier)
    {
        if (await FetchBaller(ballerIdentifier) is null)
        {
            return false;
        }

        _data.CurrentBallerScreenTemplateId = ballerIdentifier;
        return true;
    }

    public async Task<bool> LoadBallerScreen(SequenceFlow? backButtonFlow, bool showAssignButton)
    {
        if (await ReadBaller() is not { } baller || AssetFor(baller.Type) is not { } asset)
        {
            return false;
        }

        if (IsOpen)
        {
            // An athlete who still waits behind the shop, and to whom no way leads back from here.
            CloseBallerScreen(clearOpenedSkinId: true);
        }

        _skillInfo.PreWarmInfoPanel().Forget();
        var screen = await collection.Open<GBBallerScreen>(asset);

        _screen = screen;
        _data.OffersGemPlaceholder = screen.GemsOfferPlaceholder;
        (Baller, _data.BackButtonFlow, _showAssignButton) = (baller, backButtonFlow, showAssignButton);
        (_data.BallerRootInstanceId, _data.BallerScreenAthleteId) = (screen.SceneObject.InstanceId, baller.Athlete.TemplateId);
        await PopulateScreen();
        await _renderer.RequestRenderedAthleteByTemplateId(
            _data.BallerScreenAthleteId, _data.BallerRootInstanceId, ScreensWithAthletes.BallerPage);
        return true;
    }

    /// <summary>Shows the same athlete as the server has just described them.</summary>
    /// <returns>False for an athlete who has joined meanwhile: they need another screen.</returns>
    public async Task<bool> TryRefresh()
    {
        if (await ReadBaller() is not { } baller || baller.Type != Baller.Type)
        {
            return false;
        }

        Baller = baller;
        await PopulateScreen();
        collection.ShowComponents();
        return true;
    }

    /// <summary>After an answer that tells what the player owns, but nothing of the athlete: shows what can be paid now.</summary>
    public Task ShowBalances()
    {
        if (_components.GetComponentData<BallersCollectionBalanceComponentData>() is { } balance)
        {
            balance.Gems = new Currency((int)_inventory.GetInventoryItemAmount("gem"));
            balance.Stars = new Currency((int)_inventory.GetInventoryItemAmount("athlete_xp"));
        }

        collection.ShowComponents();
        return PopulateScreen();
    }

    public void CloseBallerScreen(bool clearOpenedSkinId)
    {
        _data.OpenedSkinOfferSkinId = clearOpenedSkinId ? null : _data.OpenedSkinOfferSkinId;
        _data.IsNotEnoughGemsOpen = false;
        collection.Broadcaster.Broadcast(new CloseBallerScreenEvent());
        _screen = null;
    }

    public void SetBallerScreenVisibility(bool isVisible)
    {
        collection.Broadcaster.Broadcast(new SetBallerScreenVisibilityEvent(isVisible));
        if (IsOpen && _data.BallerScreenAthleteId is { } athlete)
        {
            // Behind another screen, the athlete need not move.
            _renderer.SetMetaAthleteEnabled(athlete, isVisible);
        }
    }

    public Task Browse(DirectionType direction) => NeighbourAt(direction) is { } templateId
        // Before the next athlete is seen: a second press means the arrow, too.
        ? ReloadFlow("baller_screen", templateId).AddNext(() => _screen?.GoOnWithArrow(direction)).ExecuteAsync()
        : Task.CompletedTask;

    /// <param name="source">Why, for analytics.</param>
    /// <param name="templateId">Whom the screen shows then.</param>
    public Task Reload(string source, string templateId) => ReloadFlow(source, templateId).ExecuteAsync();

    /// <summary>The athlete plays for the team now.</summary>
    public void MarkAssigned() => Baller = Baller with { AvailableAthlete = null };

    /// <summary>None when the server has nothing to show.</summary>
    public async Task<BallerScreenData?> FetchBaller(string templateId)
    {
        var isTold = await collection.Fetch(AthleteSceneDataRecord.JsonName, new ServerRequest(new GetAthleteScenePayloadData(templateId)));
        var baller = isTold ? await ReadBaller() : null;
        return baller?.Athlete.TemplateId == templateId && _athletes.GetAthleteDataByTemplateId(templateId)?.CatalogData is not null
            ? baller
            : null;
    }

    /// <summary>
    /// Asks the server to change something about an athlete, of which nothing is seen yet. What counts is how things stand afterwards, and not
    /// the answer: that may have been lost on its way, or be one to a second press.
    /// </summary>
    /// <param name="templateId">Who it is.</param>
    /// <param name="ask">Sends the wish.</param>
    /// <returns>How things stand afterwards; none when the server does not tell.</returns>
    public async Task<BallerScreenData?> Ask(string templateId, Func<Task> ask)
    {
        await ask();

        // Also while "no connection" is shown, unlike other screens: the answer that was lost may have been a yes.
        if (await FetchBaller(templateId) is not { } baller)
        {
            return null;
        }

        await _athletes.UpdateOwnedAthletes();
        if (IsShown(templateId))
        {
            Baller = baller;
        }

        return baller;
    }

    /// <summary>After a wish without a yes: the answer may have been lost on its way.</summary>
    /// <param name="templateId">Whom it was about.</param>
    /// <param name="hasHappened">Whether it has come true all the same.</param>
    public async Task<bool> LookUp(string templateId, Func<BallerScreenData, bool> hasHappened)
    {
        if (await Ask(templateId, () => Task.CompletedTask) is not { } baller)
        {
            return false;
        }

        collection.ShowComponents();
        await PopulateScreen();
        return await Judge(hasHappened(baller));
    }

    /// <summary>Tells a player who did not get what they asked for.</summary>
    public async Task<bool> Judge(bool hasHappened)
    {
        if (!hasHappened)
        {
            await PopulateScreen();
            _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
        }

        return hasHappened;
    }

    /// <summary>Nothing can be pressed until the screen has shown what the event tells.</summary>
    public async Task Show<TEvent>(Func<TaskCompletionSource, TEvent> tell)
    {
        using var input = _inputLock.Take();
        if (_screen.IsOpen())
        {
            await collection.ShowOn(_screen, tell);
        }
    }

    /// <summary>The athlete whom the server has told about last. One described in a way that makes no sense is none.</summary>
    private async Task<BallerScreenData?> ReadBaller()
    {
        BallerScreenData? baller = null;
        await _client.Attempt(
            () =>
            {
                baller = _athleteScene.Baller;
                return Task.CompletedTask;
            },
            AthleteSceneDataRecord.JsonName);
        return baller;
    }

    private static string? AssetFor(BallerScreenType type) => type switch
    {
        BallerScreenType.Owned => BallersCollectionDataRecord.OwnedBallersScreenAsset,
        BallerScreenType.InProgress => BallersCollectionDataRecord.InProgressBallersScreenAsset,
        BallerScreenType.Locked => BallersCollectionDataRecord.LockedBallersScreenAsset,
        _ => null,
    };

    private ReloadBallerScreenFlow ReloadFlow(string source, string templateId) =>
        _flows.Create<ReloadBallerScreenFlow>(_data.BackButtonFlow, source, templateId);

    /// <summary>Shows how things stand. What else is open on the screen stays.</summary>
    private async Task PopulateScreen()
    {
        if (!_screen.IsOpen())
        {
            return;
        }

        foreach (var direction in new[] { DirectionType.Left, DirectionType.Right })
        {
            _screen.InitializeNavigationArrow(direction, NeighbourAt(direction) is not null);
        }

        _screen.SetBackButtonFlow(_data.BackButtonFlow);
        var athlete = Baller.Athlete.AthleteMetaData!.CatalogData!;
        var skins = _skinSlots.Of(Baller);
        var worn = skins.FirstOrDefault(skin => skin.State == SkinState.Equipped);
        await _screen.PopulateScreen(
            Baller,
            _data.BallersRarityToColors,
            _skinSlots.TaglineIn(worn?.SkinId ?? athlete.TemplateId),
            worn?.Name ?? athlete.BallerName,
            _showAssignButton,
            isAssigned: Baller.AvailableAthlete is null,
            showShimmer: Baller.AvailableAthlete is { } offer && JoinedAt(Baller.Athlete) > JoinedAt(offer.Athlete),
            skins);
    }

    /// <summary>The athlete before or after this one in the row; none at its end.</summary>
    private string? NeighbourAt(DirectionType direction)
    {
        var place = collection.GetCurrentBallerIndex();
        return direction == DirectionType.Right
            ? _data.TemplateIds.Skip(place + 1).FirstOrDefault(id => id is not null)
            : _data.TemplateIds.Take(Math.Max(place, 0)).LastOrDefault(id => id is not null);
    }

    private DateTime JoinedAt(Athlete athlete) => _athletes.GetAthleteData(athlete.Id)?.CreatedAt ?? default;
}
