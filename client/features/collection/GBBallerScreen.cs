using Client.Core;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Collection;

/// <summary>
/// Who an athlete is. Its footer differs with whether the player has them; that and everything else on the screen listens for itself.
/// </summary>
public sealed class GBBallerScreen : GBScreen<IBallerScreenModuleInternal>
{
    private const float InfoFadeSeconds = 0.2f;

    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly Button _arrowLeft = null!;
    [ViewPart] private readonly Button _arrowRight = null!;
    [ViewPart] private readonly FigureView _athlete = null!;
    [ViewPart] private readonly Label _nameLabel = null!;
    [ViewPart] private readonly Label _coloredRarityLabel = null!;
    [ViewPart] private readonly Image _roleIcon = null!;
    [ViewPart] private readonly Label _roleLabel = null!;
    [ViewPart] private readonly SceneObject _levelContainer = null!;
    [ViewPart] private readonly Label _levelLabel = null!;
    [ViewPart] private readonly Label? _levelStamp;
    [ViewPart] private readonly Label _infoLabel = null!;
    [ViewPart] private readonly CanvasGroup _infoCanvasGroup = null!;
    [ViewPart("taglineButton")] private readonly Button _infoButton = null!;
    [ViewPart] private readonly Label _maxLevelLabel = null!;
    [ViewPart] private readonly Button _showSkinsButton = null!;
    [ViewPart("showSkinsButton")] private readonly Label _skinsText = null!;
    [ViewPart] private readonly Animator? _animator;
    private string? _shown;
    private bool _isOnBench;
    private bool _isShowingInfo;

    /// <summary>Who browses with a key goes on browsing with it, and does not buy anything by accident.</summary>
    public void FocusArrow(bool isForward)
    {
        var arrow = isForward ? _arrowRight : _arrowLeft;
        if (World.Input.Focus.IsShown && arrow.SceneObject.IsActive)
        {
            World.Input.Focus.Set(arrow);
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _backButton.Clicked += _module.LeaveScreen;
        _arrowLeft.Clicked += _module.ShowPreviousBaller;
        _arrowRight.Clicked += _module.ShowNextBaller;
        _infoButton.Clicked += ShowAthleteInfo;
        _showSkinsButton.Clicked += () => _module.ShowSkinSelection().Forget();
        SubscribeToEvent<UpdateBallerScreenEvent>(PopulateScreen);
        SubscribeToEvent<TryOnLookEvent>(e =>
        {
            _infoLabel.Text = e.Tagline;
            if (_shown != e.LookId)
            {
                _shown = e.LookId;
                InterfaceSound.Play("swish");
                _module.RequestSkin(e.LookId, _athlete.SceneObject.InstanceId).Forget();
            }
        });
    }

    /// <summary>From then on the athlete's words stay.</summary>
    private void ShowAthleteInfo()
    {
        _isShowingInfo = true;
        _infoButton.SceneObject.SetActive(false);
        World.Tweens.Value(0f, 1f, InfoFadeSeconds, alpha => _infoCanvasGroup.Alpha = alpha).For(this);
    }

    private void PopulateScreen(UpdateBallerScreenEvent e)
    {
        if (_shown is not null && _levelLabel.Text != $"{e.Data.Athlete.Level}")
        {
            _levelStamp?.Text = $"Level {e.Data.Athlete.Level}!";
            _animator.TrySetTrigger("LevelUp");
            _module.PlayLevelChangeAnimation(e.Athlete.TemplateId);
            InterfaceSound.Play("done");
        }

        if (_isOnBench && e.Data.AvailableAthlete is null)
        {
            _animator.TrySetTrigger("Assigned");
            InterfaceSound.Play("slam");
        }

        _isOnBench = e.Data.AvailableAthlete is not null;
        _levelLabel.Text = $"{e.Data.Athlete.Level}";
        _nameLabel.Text = e.Athlete.NameIn(e.WornSkin?.Id);
        _infoLabel.Text = e.Tagline;
        var look = e.WornSkin?.Id ?? e.Athlete.TemplateId;
        if (_shown != look)
        {
            _shown = look;
            _module.ShowAthlete(e.Athlete.TemplateId, _athlete.SceneObject.InstanceId).Forget();
        }

        if (!_isShowingInfo)
        {
            // Those of the team speak when they are asked.
            var isOwned = e.Data.Type == BallerScreenType.Owned;
            _infoCanvasGroup.Alpha = isOwned ? 0f : 1f;
            _infoButton.SceneObject.SetActive(isOwned);
        }

        _paint.Show(e.Athlete.Rarity);
        _arrowLeft.SceneObject.SetActive(e.HasPrevious);
        _arrowRight.SceneObject.SetActive(e.HasNext);
        _coloredRarityLabel.Text = $"{e.Athlete.Rarity}";
        _roleIcon.Sprite = e.Athlete.Role.ToIcon();
        _roleLabel.Text = $"{e.Athlete.Role}";
        _maxLevelLabel.Text = $"of {e.Athlete.LevelData.Max}";
        _skinsText.Text = $"Skins {e.Data.Skins?.Count(skin => skin.State is SkinState.Owned or SkinState.Equipped)}/{e.Data.Skins?.Count}";
        _showSkinsButton.SceneObject.SetActive(e.Data.Skins is { Count: > 0 });

        // The highest one is told below, in place of the next.
        _levelContainer.SetActive(e.Data.Athlete.Level != e.Athlete.LevelData.Max);
    }
}
