using Client.Features.Athletes;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Collection;

/// <summary>A long row of athletes in three parts: who plays for the team, who joins it next, who is still locked.</summary>
public sealed class GBBallersCollectionRoot : GBScreen<IBallersCollectionModuleInternal>
{
    private readonly Dictionary<string, CollectionBallerWidget> _ballers = [];
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly ScrollView _collectionScrollRect = null!;
    [ViewPart] private readonly SceneObject _ownedBallersContainer = null!;
    [ViewPart] private readonly SceneObject _currentBallerContainer = null!;
    [ViewPart] private readonly SceneObject _lockedBallersContainer = null!;
    [ViewPart] private readonly Label _ownedCount = null!;
    [ViewPart] private readonly ViewItem _ownedBaller = null!;
    [ViewPart] private readonly ViewItem _nextBaller = null!;
    [ViewPart] private readonly ViewItem _lockedBaller = null!;
    [ViewPart] private readonly ViewItem _leftoverTokens = null!;
    private int _owned;

    /// <param name="baller">What the server says of them.</param>
    /// <param name="athlete">Who it is. Somebody unknown to the client is left out.</param>
    /// <returns>Ends when the athlete stands there.</returns>
    public Task AddOrderedBallerWidget(CollectionBaller baller, AthleteMetaData? athlete)
    {
        if (baller is { State: CollectionBallerState.LeftoverTokens, TokensBalance.Amount: > 0 and var tokens })
        {
            _currentBallerContainer.SetActive(true);
            _leftoverTokens.Create().GetComponentInChildren<Label>()!.Text = $"{tokens:N0}";
        }
        else if (athlete?.CatalogData is not null)
        {
            var (part, pattern) = baller.State switch
            {
                CollectionBallerState.Owned => (_ownedBallersContainer, _ownedBaller),
                CollectionBallerState.InProgress => (_currentBallerContainer, _nextBaller),
                _ => (_lockedBallersContainer, _lockedBaller),
            };
            part.SetActive(true);
            var card = Add<CollectionBallerWidget>(pattern);
            var shown = card.Populate(baller, athlete);
            _ballers[athlete.CatalogData.TemplateId] = card;
            _owned += baller.State == CollectionBallerState.Owned ? 1 : 0;
            _ownedCount.Text = $"{_owned} of {_ballers.Count}";
            return shown;
        }

        return Task.CompletedTask;
    }

    /// <summary>Begins with somebody, or else with whoever joins next: between those who are there and those to come.</summary>
    public void ShowBaller(string? templateId)
    {
        var baller = _ballers.GetValueOrDefault(templateId ?? string.Empty)
            ?? _currentBallerContainer.GetComponentInChildren<CollectionBallerWidget>();

        // Tokens may wait there for somebody whom no rank has opened yet.
        if ((baller?.SceneObject ?? _currentBallerContainer) is { IsActive: true } middle)
        {
            World.Layout.Run();
            _collectionScrollRect.JumpToHorizontalCenter(middle.GetComponent<RectTransform>()!);
            (baller ?? _ownedBallersContainer.GetComponentsInChildren<CollectionBallerWidget>().LastOrDefault())?.Focus();
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _backButton.Clicked += _module.OnBackToLobbyButtonClicked;
        foreach (var part in new[] { _ownedBallersContainer, _currentBallerContainer, _lockedBallersContainer })
        {
            part.SetActive(false);
        }
    }
}
