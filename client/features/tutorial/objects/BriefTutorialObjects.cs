using Client.Ui.Sound;
using Client.Ui.Spotlight;
using Scene.Views;

namespace Client.Features.Tutorial.Objects;

/// <summary>Does one thing and is gone.</summary>
public abstract class BriefTutorialObject : GBTutorialObject
{
    protected sealed override bool CompletesByItself => true;

    protected sealed override void OnExecute()
    {
        base.OnExecute();
        Act();
        CompleteExecution();
    }

    protected abstract void Act();
}

/// <summary>Tells analytics that the player has come so far.</summary>
public sealed class AnalyticEventObject : BriefTutorialObject
{
    [ViewSetting] private readonly int _matchNumber;
    [ViewSetting] private readonly int _stepNumber;
    [ViewSetting] private readonly string _stepName = string.Empty;

    protected override void Act() => _module.SendAnalyticsEvent(_matchNumber, _stepNumber, _stepName);
}

public sealed class GBSoundTutorialObject : BriefTutorialObject
{
    [ViewPart] private readonly GBSound _sound = null!;

    protected override void Act() => _sound.Play();
}

public sealed class GBStopSoundTutorialObject : BriefTutorialObject
{
    /// <summary>The names of sounds, with spaces between them.</summary>
    [ViewSetting] private readonly string _soundsToStop = string.Empty;

    [ViewSetting] private readonly SoundType _type;

    protected override void Act()
    {
        foreach (var clip in _soundsToStop.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            _module.StopSound(new SoundDesign { Clip = clip, Kind = _type });
        }
    }
}

/// <summary>Asks for a view of the pitch that no camera offers yet, so the lesson goes on without it.</summary>
public sealed class GBPlayActionViewTutorialObject : BriefTutorialObject
{
    [ViewSetting] private readonly string _actionViewName = string.Empty;

    protected override void Act() => _module.PlayCameraActionView(_actionViewName);
}

/// <summary>Raises, hides or gives back elements of the interface, and stays of no account itself.</summary>
public sealed class GBSpotlightUITutorialObject : BriefTutorialObject
{
    [ViewSetting] private readonly SpotlightState _stateOnExecute;
    [ViewSetting] private readonly SpotlightHandType _handType;
    [ViewSetting] private readonly int _sortingOrder = UISpotlighterData.SpotlightedUISortingOrder;
    [ViewSetting] private readonly int _delay;
    private IReadOnlyList<string> _ids = [];

    public override void Prepare(TutorialEvent tutorialEvent) => _ids = tutorialEvent.Targets;

    protected override void Act() => _module.ChangeSpotlight(_ids, _stateOnExecute, _sortingOrder, _handType, _delay);
}
