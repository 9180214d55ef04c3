using System.Numerics;
using Client.Core;
using Client.Core.Animation;
using Client.Ui.Screens;
using Scene.Animation;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Identity;

/// <summary>Where players choose a name and a flag, and see how rivals will see both.</summary>
public sealed class GBPlayerIdentityRoot : GBScreen<IPlayerIdentityModuleInternal>
{
    // How far from the chosen flag each picture of the row lies, in the order of the view's file.
    private static readonly int[] Neighbours = [-2, -1, 1, 2, 0];

    private const float ScrollWay = 120f;
    private const float ScrollSeconds = 0.25f;

    [ViewPart] private readonly States _nameSide = null!;
    [ViewPart] private readonly InputField _nameInputField = null!;
    [ViewPart] private readonly Label _placeholderNicknameLabel = null!;
    [ViewPart] private readonly Label _previewName = null!;
    [ViewPart] private readonly RawTexture _previewFlag = null!;
    [ViewPart] private readonly RawTexture _flagImage = null!;
    [ViewPart("flagChoice")] private readonly List<RawTexture> _flagChoices = [];
    [ViewPart] private readonly Button _leftArrow = null!;
    [ViewPart] private readonly Button _rightArrow = null!;
    [ViewPart] private readonly Button _readyButton = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly Button _okButton = null!;
    private Animator _animator = null!;
    private IReadOnlyList<string> _flags = [];
    private string _nickname = string.Empty;
    private int _currentFlagIndex;
    private Tween? _scroll;

    private string ChosenFlag => _flags[_currentFlagIndex % _flags.Count];

    private string ChosenName => _nameInputField.Text.Trim() is { Length: > 0 } name ? name : _nickname;

    public void SetupPopup(bool showCoach, string nickname, IReadOnlyList<string> flags)
    {
        (_nickname, _flags) = (nickname, flags);
        _placeholderNicknameLabel.Text = nickname;
        _animator.TrySetBool("IsCoachShown", showCoach);
        ShowFlag(0);
        ShowName();

        // Not before there are flags: an impatient player presses as soon as there is a button.
        _leftArrow.Clicked += () => ScrollFlags(-1);
        _rightArrow.Clicked += () => ScrollFlags(1);
        _readyButton.Clicked += () => Submit().Forget();
        _nameInputField.Submitted += _ => SubmitIfReady();
        if (nickname.Length == 0)
        {
            // Whoever has no name yet has come to type one, also when the focus comes back from a screen that is still going.
            _nameInputField.FocusRule = FocusRule.First;
            _nameInputField.BeginEditing();
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _animator = SceneObject.GetComponent<Animator>()!;
        _nameInputField.TextChanged += _ =>
        {
            // Whoever has begun needs no more advice.
            _animator.TrySetBool("IsCoachShown", value: false);
            ShowName();
        };
        _backButton.Clicked += Close;
        _okButton.Clicked += () => _animator.TrySetBool("IsInvalidNameOpen", value: false);
        SubscribeToEvent<IdentitySubmissionResponseEvent>(e =>
        {
            if (e.IsSuccessful)
            {
                Close();
            }
            else
            {
                _animator.TrySetBool("IsInvalidNameOpen", value: true);
            }
        });
    }

    /// <summary>The old name stands there until somebody wants to type another: letters one sees ought to go with a backspace.</summary>
    protected override void Update() =>
        _placeholderNicknameLabel.SceneObject.SetActive(_nameInputField is { IsEditing: false, Text.Length: 0 });

    protected override void ManagedCleanup() => _module.OnPopupClosed();

    private void SubmitIfReady()
    {
        if (_readyButton.IsUsable)
        {
            Submit().Forget();
        }
    }

    private async Task Submit()
    {
        _readyButton.IsInteractable = false;
        try
        {
            await _module.IdentitySubmission(ChosenName, ChosenFlag);
        }
        finally
        {
            // Whatever came of it, the player can try again.
            _readyButton.IsInteractable = true;
        }
    }

    private void ShowName()
    {
        _previewName.Text = ChosenName;
        _nameSide.Show(ChosenName.Length > 0 ? "ready" : "nameMissing");
    }

    /// <summary>The next flag comes from the side of the arrow.</summary>
    private void ScrollFlags(int steps)
    {
        ShowFlag(_currentFlagIndex + steps);
        var flag = _flagImage.SceneObject.GetComponent<RectTransform>()!;
        _scroll?.Kill();
        _scroll = World.Tweens.Value(steps * ScrollWay, 0f, ScrollSeconds, x => flag.Shift = new Vector2(x, 0f)).With(Ease.Out).For(this);
    }

    /// <summary>The row begins with the first flag, and after the last one it begins anew.</summary>
    private void ShowFlag(int index)
    {
        _currentFlagIndex = Math.Max(index, 0);
        _flagImage.Texture = _previewFlag.Texture = ChosenFlag;
        _leftArrow.SceneObject.SetActive(_currentFlagIndex > 0);
        foreach (var (picture, distance) in _flagChoices.Zip(Neighbours))
        {
            var place = _currentFlagIndex + distance;
            picture.IsEnabled = place >= 0;
            picture.Texture = _flags[Math.Max(place, 0) % _flags.Count];
        }
    }
}
