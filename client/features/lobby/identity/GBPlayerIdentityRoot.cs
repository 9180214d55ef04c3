using Client.Core;
using Client.Core.Animation;
using Client.Features.Ballers;
using Client.Ui.Screens;
using Scene.Animation;
using Scene.Input;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.Identity;

/// <summary>Where players choose a name and a flag, and see how rivals will see both.</summary>
public sealed class GBPlayerIdentityRoot : GBScreen<IPlayerIdentityModuleInternal>
{
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly InputField _nameInputField = null!;
    [ViewPart] private readonly Label _placeholderNicknameLabel = null!;
    [ViewPart] private readonly Label _previewName = null!;
    [ViewPart] private readonly RawTexture _previewFlag = null!;
    [ViewPart("flagSide")] private readonly GBFlagRenderer _flagRenderer = null!;
    [ViewPart] private readonly Button _leftArrow = null!;
    [ViewPart] private readonly Button _rightArrow = null!;
    [ViewPart] private readonly Button _readyButton = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly Button _okButton = null!;
    private string _placeholderNickname = string.Empty;
    private int _currentFlagIndex;

    protected override string HideTrigger => "ClosePlayerIdentity";

    private string ChosenName => _nameInputField.Text.Trim() is { Length: > 0 } name ? name : _placeholderNickname;

    public void SetupPopup(bool showCoach, string nickname)
    {
        _placeholderNicknameLabel.Text = _placeholderNickname = nickname;
        _animator.TrySetBool("IsCoachShown", showCoach);
        _flagRenderer.ActivateFlagAtIndex(_currentFlagIndex);
        ShowFlag();
        ShowName();

        // Not before there are flags: an impatient player presses as soon as there is a button.
        _leftArrow.Clicked += () =>
        {
            _currentFlagIndex = Math.Max(_currentFlagIndex - 1, 0);
            _flagRenderer.ScrollFlagsToLeft(_currentFlagIndex);
            ShowFlag();
        };
        _rightArrow.Clicked += () =>
        {
            _flagRenderer.ScrollFlagsToRight(++_currentFlagIndex);
            ShowFlag();
        };
        _readyButton.Clicked += Submit;
        _nameInputField.Submitted += _ => Submit();

        // The player comes here to type a name: letters go into the field, also while the focus is still coming back from the screen
        // before.
        _nameInputField.FocusRule = FocusRule.First;
        _nameInputField.BeginEditing();
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _nameInputField.TextChanged += _ => ShowName();
        _backButton.Clicked += ClosePopup;
        _okButton.Clicked += () =>
        {
            _animator.TrySetBool("IsInvalidNameOpen", value: false);
            _nameInputField.BeginEditing();
        };
        SubscribeToEvent<ClosePopupEvent>(_ => ClosePopup());
        SubscribeToEvent<IdentitySubmissionResponseEvent>(e =>
        {
            if (e.IsSuccessful)
            {
                ClosePopup();
            }
            else
            {
                _animator.TrySetBool("IsInvalidNameOpen", value: true);
            }
        });
    }

    /// <summary>The old name is shown as a placeholder, and only until the field is edited: a backspace could not delete it.</summary>
    protected override void Update()
    {
        _placeholderNicknameLabel.SceneObject.SetActive(_nameInputField is { IsEditing: false, Text.Length: 0 });
        if (_nameInputField.Text.Length > 0)
        {
            // The first letter says that the player needs no more advice: the field is ready for it from the beginning.
            _animator.TrySetBool("IsCoachShown", value: false);
        }
    }

    private void ClosePopup()
    {
        if (!IsClosing)
        {
            Close();
            _module.OnPopupClosed();
        }
    }

    private void Submit() => _module.IdentitySubmission(ChosenName, _flagRenderer.GetFlagSignature(_currentFlagIndex)).Forget();

    private void ShowName() => _previewName.Text = ChosenName;

    private void ShowFlag()
    {
        _previewFlag.Texture = _flagRenderer.GetFlagSignature(_currentFlagIndex);
        _leftArrow.SceneObject.SetActive(_currentFlagIndex > 0);
    }
}
