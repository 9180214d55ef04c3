using Client.Match.Teams;
using Scene;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors;

public enum AthleteViewMode
{
    Gameplay = 0,
    Cutscene = 1,
}

/// <summary>How an athlete looks: the kit of its side, the trail of a sprint, flashes and the effect of a skill.</summary>
public sealed class GBAthleteVisual : Component
{
    [ViewPart]
    private readonly Figure _figure = null!;

    [ViewPart]
    private readonly Trail? _sprintTrail;

    private TintFlash? _tint;
    private Tween? _skillVFXTimer;

    public Figure Figure => _figure;

    /// <summary>What belongs to the person and not to the kit.</summary>
    public void SetLook(FigureLook look) => _figure.Look = look;

    /// <param name="colors">The kit; without one the shirt says that something is missing.</param>
    /// <param name="viewMode">Sprints leave a trail only in play.</param>
    /// <param name="isGoalkeeper">Goalkeepers wear their own colours, and gloves.</param>
    public void SetVisual(TeamColorData? colors, AthleteViewMode viewMode, bool isGoalkeeper)
    {
        SetTrailEnabled(isEnabled: false);
        if (colors == null)
        {
            _figure.Look = _figure.Look with { Shirt = new Color(1f, 0f, 1f) };
            return;
        }

        var kit = isGoalkeeper ? colors.GKUniformColorData : colors.EveryOtherRoleUniformColorData;
        _figure.Look = _figure.Look with
        {
            Shirt = kit.ShirtColor,
            Trim = kit.PatternColor,
            Shorts = kit.ShortsColor,
            Socks = kit.ShirtColor,
            Hands = isGoalkeeper ? kit.EndsColor : Color.Clear,
        };
        if (_sprintTrail != null && viewMode == AthleteViewMode.Gameplay)
        {
            _sprintTrail.Color = colors.UIWorldSpaceColor.WithAlpha(_sprintTrail.Color.A);
        }
    }

    public void SetTrailEnabled(bool isEnabled) => _sprintTrail?.SceneObject.SetActive(isEnabled);

    public void StartBallerFlashTint(TintColorFlashData data, IMatchActorsModuleInternal module)
    {
        _tint ??= new TintFlash(World, color => _figure.Tint = color, intensity => _figure.TintIntensity = intensity, module);
        _tint.Start(data);
    }

    public void DisableBallerTint() => _tint?.Stop();

    /// <summary>Ends the effect of a skill when the skill does. While one is about to end, others are not counted.</summary>
    public void StopAthleteVFX(Effect effect, float seconds) =>
        _skillVFXTimer ??= World.Tweens.Delay(seconds, () =>
        {
            _skillVFXTimer = null;
            effect.Stop();
        }).InRealTime().For(SceneObject);

    protected override void OnDestroy() => DisableBallerTint();
}
