using Client.Core;
using Client.Features.Skills;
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
            // There is nothing left to learn, or the athlete has just got better.
            if (_level is null ? HasLearnedAll(e.Data) : e.Data.Athlete.Level > _level)
            {
                SetScreen(ScreenType.Stats);
            }

            _level = e.Data.Athlete.Level;
        });
    }

    private static bool HasLearnedAll(BallerScreenData baller) =>
        (baller.Skills ?? []).TrueForAll(skill => skill.Skills.Step.Status == SkillUpgradeState.MaxLevel);

    private void ChangeScreen() => SetScreen(_currentScreenType == ScreenType.Skills ? ScreenType.Stats : ScreenType.Skills);

    private void SetScreen(ScreenType type)
    {
        _currentScreenType = type;
        _screen.Show(type);
    }
}
