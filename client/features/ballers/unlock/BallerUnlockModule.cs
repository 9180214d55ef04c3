using Client.Core;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Match.Presentation.Cameras;
using Client.Ui.Screens.Instantiation;

namespace Client.Features.Ballers.Unlock;

[RegisteredAs<IBallerUnlockModule>]
public sealed class BallerUnlockModule(BaseClient client)
    : BaseModule<BallerUnlockData>(client), IBallerUnlockModule, IBallerUnlockModuleInternal, IClaimBallerViewController
{
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly ISeamlessInstantiatorModule _instantiator = null!;
    private Task _lastShowing = Task.CompletedTask;

    public bool IsClaimQueued => _moduleData.Events.Exists(step => step.Type == BallerUnlockEventType.Completed);

    /// <summary>A call that comes while something is being shown waits for that, too.</summary>
    public Task ShowProgression() => _lastShowing = ShowAll(_lastShowing);

    public Task RequestAthleteByTemplateId(string templateId, int viewId) =>
        _renderer.RequestRenderedAthleteByTemplateId(templateId, viewId, ScreensWithAthletes.BallerUnlock);

    public async Task ShowClaimBaller(string templateId)
    {
        var isShown = false;
        await _client.Attempt(async () =>
        {
            await _athletes.UpdateOwnedAthletes();
            _moduleData.AthleteClaimSource = new TaskCompletionSource();
            isShown = await _rewards.ShowAthleteClaim(templateId);
        });
        Broadcaster.Broadcast(new DestroyBallerProgressionEvent());
        if (isShown)
        {
            await _moduleData.AthleteClaimSource!.Task;
        }

        OnProgressionClosed();
    }

    public void OnProgressionClosed() => _moduleData.ProgressionSource?.LetGoOn();

    public void OnClaimBallerClosed() => _moduleData.AthleteClaimSource?.TrySetResult();

    protected override Task OnGameLoadedAndInitialised() =>
        _uiCamera.CreateScreen<GBBallerUnlockRoot>(BallerUnlockData.BallerUnlockRootName, this);

    private async Task ShowAll(Task previous)
    {
        await previous;
        while (_moduleData.Events.Count > 0)
        {
            // A failure with one athlete keeps neither the others nor the callers who wait.
            var steps = _moduleData.Next;
            await _client.Attempt(() => Show(steps));

            // Until then, IsClaimQueued says that an athlete is about to join.
            _moduleData.Events.RemoveAll(steps.Contains);
        }
    }

    private async Task Show(IReadOnlyList<BallerUnlockEvent> steps)
    {
        if (steps.FirstOrDefault(step => step.Type == BallerUnlockEventType.Progressed) is not { BallerTemplateId: { } templateId } progress
            || _athletes.GetAthleteDataByTemplateId(templateId)?.CatalogData is not { } athlete)
        {
            return;
        }

        await _instantiator.TakeTurn();
        var view = await _assetService.InstantiateAsset<GBBallerUnlockProgression>(_moduleData.GetProgressionViewName(athlete.Rarity));
        view.SceneObject.Bind(this);

        // With the last tokens for one athlete, the way to the next one begins.
        var isSomebodyNext = _moduleData.Events.Exists(
            step => step.Type == BallerUnlockEventType.Created && step.BallerTemplateId != templateId);
        _moduleData.ProgressionSource = new TaskCompletionSource();
        Broadcaster.Broadcast(new ShowAthleteUnlockProgressEvent(
            view,
            templateId,
            progress.Tokens.From,
            progress.Tokens.To,
            progress.Tokens.Target,
            athlete.Rarity,
            athlete.BallerName,
            _athleteData.AthletesCatalog.GetPortrait(templateId),
            _athleteData.AthletesCatalog.GetAlignment(templateId, ScreensWithAthletes.EmsNextBallerWidget),
            ShowNewAnimation: isSomebodyNext));
        await _moduleData.ProgressionSource.Task;
    }
}
