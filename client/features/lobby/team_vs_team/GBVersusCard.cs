using System.Globalization;
using Client.Core;
using Client.Core.Animation;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.TeamVsTeam;

/// <summary>Says who stands for a team, and how strong it is. What that athlete does best turns up a moment later.</summary>
public sealed class GBVersusCard : BaseSceneBehaviour<ITeamVsTeamModuleInternal>
{
    private const float SecondsBeforeSkill = 0.7f;

    [ViewPart] private readonly Label _name = null!;
    [ViewPart] private readonly Label _info = null!;
    [ViewPart] private readonly Label _power = null!;
    [ViewPart] private readonly GBPreviewForInGameSkillz _skill = null!;

    public void Show(VersusCardData? data)
    {
        SceneObject.SetActive(data is not null);
        if (data is not null)
        {
            _name.Text = data.Name;
            _info.Text = $"Level {data.Athlete.Level} {data.Athlete.Role.ToString().ToLowerInvariant()}";
            _power.Text = data.TeamPower.ToString("N0", CultureInfo.InvariantCulture);
            ShowSkill(data).Forget();
        }
    }

    private async Task ShowSkill(VersusCardData data)
    {
        _skill.SetupCardForPreview();
        _skill.HideImmediate();
        if (data.Athlete is { Skills: [var best, ..] } && await _module.ShowSkill(best.Id, _skill.SceneObject) && this.IsAlive())
        {
            StartRoutine(Reveal());
        }
    }

    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.Seconds(SecondsBeforeSkill);
        yield return Wait.For(_skill.PlayRevealAnimation(delay: 0f));
    }
}

/// <summary>A place for the card of a skill.</summary>
public sealed class GBPreviewForInGameSkillz : Component
{
    [ViewPart] private readonly CanvasGroup _cardCanvasGroup = null!;
    [ViewPart] private readonly Animator _animationPlayer = null!;

    /// <summary>It is only to be looked at.</summary>
    public void SetupCardForPreview() => (_cardCanvasGroup.IsInteractable, _cardCanvasGroup.BlocksTouches) = (false, false);

    public void HideImmediate() => _cardCanvasGroup.Alpha = 0f;

    /// <param name="delay">How many seconds it can be seen before whoever waits goes on.</param>
    public IEnumerator<Wait> PlayRevealAnimation(float delay)
    {
        _cardCanvasGroup.Alpha = 1f;
        _animationPlayer.TrySetTrigger("Reveal");
        yield return Wait.Seconds(delay);
    }
}
