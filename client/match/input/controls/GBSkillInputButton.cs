using Client.Core.Animation;
using Client.Core.Timers;
using Client.Features.Skills;
using Client.Ui.Sound.Effects;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Input.Controls;

/// <summary>The button of a skill. It fills up while the skill recharges.</summary>
public sealed class GBSkillInputButton : GBMatchInputButton
{
    [ViewSetting] private readonly MatchInputState _buttonInputState = MatchInputState.Offence;
    [ViewPart] private readonly SceneObject _graphicsParent = null!;
    [ViewPart("button")] private readonly CanvasGroup _canvasGroup = null!;
    [ViewPart("icon")] private readonly Image _skillButtonImage = null!;
    [ViewPart] private readonly SceneObject _inActiveParent = null!;
    [ViewPart] private readonly Slider _cooldownImage = null!;
    [ViewPart] private readonly SceneObject _pressGraphics = null!;
    [ViewPart] private readonly Animator _buttonAnim = null!;

    private SkillButtonViewData? _data;
    private KORVUTimer? _currentSkillTimer;

    public string? SkillId => _data?.Id;

    public SkillCategory? Category => _data?.Category;

    public bool IsRecharging => _inActiveParent.IsActive;

    private IEnumerable<GBSkillButtonVFX> Calls => _pressGraphics.GetComponentsInChildren<GBSkillButtonVFX>(includeInactive: true);

    public void SetGraphics(SkillButtonViewData? data)
    {
        if (data is null)
        {
            return;
        }

        var serves = data.Category switch
        {
            SkillCategory.Shot or SkillCategory.Lob => _buttonInputState == MatchInputState.Offence,
            SkillCategory.Tackle => _buttonInputState == MatchInputState.Defense,
            _ => true,
        };
        _graphicsParent.SetActive(serves);
        if (!serves)
        {
            return;
        }

        if (data.Vfx != _data?.Vfx)
        {
            StopEffects();
        }

        _data = data;
        EnableButton();
        SetSkillSprite(data.Icon);
        ForgetTimer();
    }

    public void PlayCooldown(KORVUTimer timer)
    {
        if (!_graphicsParent.IsActive || timer == _currentSkillTimer)
        {
            return;
        }

        ForgetTimer();
        _currentSkillTimer = timer;
        timer.Subscribe(ShowCooldown, OnRecharged);
        DisableButton();
        ShowCooldown(timer.ElapsedTime);
    }

    public void EnableButton() => SetUsable(isUsable: true);

    public void DisableButton() => SetUsable(isUsable: false);

    public void SetSkillSprite(string? sprite) => _skillButtonImage.Sprite = sprite ?? _skillButtonImage.Sprite;

    /// <summary>The one that belongs to the skill.</summary>
    public void PlayEffects()
    {
        if (_graphicsParent.IsActive
            && !IsRecharging
            && Calls.FirstOrDefault(call => call.Name == _data?.Vfx) is { } call)
        {
            call.SceneObject.SetActive(true);
            call.Play();
        }
    }

    public void StopEffects()
    {
        foreach (var call in Calls)
        {
            call.Stop();
            call.SceneObject.SetActive(false);
        }
    }

    protected override void OnDestroy() => ForgetTimer();

    private void SetUsable(bool isUsable)
    {
        _canvasGroup.IsInteractable = _canvasGroup.BlocksTouches = isUsable;
        _inActiveParent.SetActive(!isUsable);
        if (isUsable)
        {
            _cooldownImage.Value = 1f;
        }
        else
        {
            StopEffects();
        }
    }

    private void ShowCooldown(float elapsed)
    {
        var duration = _currentSkillTimer!.Duration;
        _cooldownImage.Value = duration > 0f ? elapsed / duration : 1f;
    }

    private void OnRecharged()
    {
        ForgetTimer();
        _buttonAnim.TrySetTrigger("Recharge");
        EnableButton();
    }

    private void ForgetTimer()
    {
        _currentSkillTimer?.Unsubscribe(ShowCooldown, OnRecharged);
        _currentSkillTimer = null;
    }
}
