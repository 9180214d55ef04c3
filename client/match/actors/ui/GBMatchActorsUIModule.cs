using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors.Ui;

/// <summary>All markers over the pitch. They follow the play until the match ends.</summary>
public sealed class GBMatchActorsUIModule : BaseSceneBehaviour<IMatchActorsUIModuleInternal>
{
    [ViewPart] private readonly SceneObject _markers = null!;
    [ViewPart("markers")] private readonly CanvasGroup _sight = null!;
    [ViewPart("staminaSlider")] private readonly CanvasGroup _staminaSight = null!;
    [ViewPart] private readonly GBStaminaSlider _staminaSlider = null!;
    [ViewPart] private readonly GBActorPointer _homeTeamPointer = null!;
    [ViewPart] private readonly GBActorPointer _awayTeamPointer = null!;
    [ViewPart] private readonly GBTargetMarker _targetMarker = null!;

    private bool IsPlaySeen =>
        _module.MatchCamera is { ShownLayers: null } match
        && World.All<Camera>().All(camera => camera.Order <= match.Order || match.Overlays.Contains(camera));

    protected override void ManagedAwake()
    {
        _staminaSlider.Initialize(_genericModule);
        _homeTeamPointer.Initialize(_genericModule);
        _awayTeamPointer.Initialize(_genericModule);
        _targetMarker.Initialize(_genericModule);
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => _markers.SetActive(e.IsVisible));
    }

    protected override void ManagedStart() => StartRoutine(Follow());

    private IEnumerator<Wait> Follow()
    {
        IPitchMarker[] markers = [_homeTeamPointer, _awayTeamPointer, _targetMarker];
        while (true)
        {
            // The camera moves last.
            yield return Wait.EndOfStep;
            _staminaSlider.Follow();

            // A cutscene has athletes of its own, and a golden moment a camera of its own until it is back: no athlete is marked there.
            _sight.Alpha = _staminaSight.Alpha = IsPlaySeen ? 1f : 0f;
            if (_markers.IsActive)
            {
                Array.ForEach(markers, marker => marker.Follow());
                _awayTeamPointer.StayClearOf(_homeTeamPointer);
            }
        }
    }
}
