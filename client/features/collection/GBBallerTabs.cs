using Client.Core;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Collection;

public enum ScreenType
{
    Skills = 0,
    Stats = 1,
}

/// <summary>What an athlete has learned and what it can do share one place. A button changes between them.</summary>
public sealed class GBBallerTabs : BaseSceneBehaviour<IBallerScreenModuleInternal>
{
    [ViewPart] private readonly States _screen = null!;
    [ViewPart] private readonly Button _changeScreenButton = null!;
    private ScreenType _currentScreenType;
    private int? _level;

    protected override void ManagedAwake()
    {
        _changeScreenButton.Clicked += ChangeScreen;
        SubscribeToEvent<UpdateBallerScreenEvent>(e =>
        {
            if (_level is null && HasLearnedAll(e.Data))
            {
                SetScreen(ScreenType.Stats);
            }
            else if (e.Data.Athlete.Level > _level)
            {
                StartRoutine(ShowWhatIsBetter());
            }

            _level = e.Data.Athlete.Level;
        });
    }

    private bool HasLearnedAll(BallerScreenData baller) =>
        (baller.Skills ?? []).TrueForAll(skill => _module.IsMaxLevel(skill.Skills.Id, skill.Skills.Level));

    /// <summary>First comes the athlete, and then what the new level is good for.</summary>
    private IEnumerator<Wait> ShowWhatIsBetter()
    {
        yield return Wait.Seconds(UpdateBallerScreenEvent.SecondsToSee);
        SetScreen(ScreenType.Stats);
    }

    private void ChangeScreen() => SetScreen(_currentScreenType == ScreenType.Skills ? ScreenType.Stats : ScreenType.Skills);

    private void SetScreen(ScreenType type)
    {
        _currentScreenType = type;
        _screen.Show(type);
    }
}
