using Client.Core.Animation;
using Client.Core.Tools;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Account;

/// <summary>Asks for the code that was sent. Another one can be had when that one no longer holds.</summary>
public sealed class GBCodeConfirmationModule : GBAccountWindow<ICodeConfirmationModuleInternal>
{
    [ViewPart("digitBox")] private readonly List<States> _boxes = [];
    [ViewPart] private readonly MultilabelTextLabel _digits = null!;
    [ViewPart] private readonly Label _title = null!;
    [ViewPart] private readonly States _post = null!;
    [ViewPart] private readonly Label _addressLabel = null!;
    [ViewPart] private readonly Button _mailboxButton = null!;
    [ViewPart] private readonly States _newCode = null!;
    [ViewPart] private readonly Label _timeLeft = null!;
    [ViewPart] private readonly Button _sendCodeButton = null!;
    [ViewPart] private readonly Button _returnButton = null!;
    [ViewPart] private readonly Button _hideButton = null!;

    public void SetInfo(string title, string email, string errorText)
    {
        (_title.Text, _addressLabel.Text) = (title, email);
        if (errorText.Length > 0)
        {
            SetError(errorText);
        }
    }

    public void ShowTimer() => _newCode.Show("later");

    public void HideTimer() => _newCode.Show("possible");

    public void UpdateTimerText(string timeLeft) => _timeLeft.Text = $"Send new code in <br> {timeLeft}";

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _post.Show(_module.Mailbox is null ? "away" : "here");
        _mailboxButton.Clicked += OpenMailbox;
        _sendCodeButton.Clicked += SendNewCode;
        _returnButton.Clicked += GoBack;
        _hideButton.Clicked += Close;
    }

    protected override string Incomplete => "Invalid Code";

    protected override bool IsComplete(string text) => UserIdentificationUtils.IsValidOTP(text);

    protected override Task Send(string text) => _module.Confirm(text);

    protected override void OnTyped()
    {
        base.OnTyped();
        _digits.UpdateText(_field.Text);
        for (var i = 0; i < _boxes.Count; i++)
        {
            _boxes[i].Show(i == _field.Text.Length ? "next" : "still");
        }
    }

    protected override IEnumerator<Wait> Hide()
    {
        yield return Wait.For(SceneObject.GetComponent<Animator>().PlayToEnd("Hide"));
        _module.HideConfirmationWindow();
    }

    private void GoBack()
    {
        Close();
        _module.Return();
    }

    /// <summary>Shows the folder with the letters, and prepares the field for the code that the player brings back.</summary>
    private void OpenMailbox()
    {
        _field.BeginEditing();

        // Not every computer has a program that shows folders.
        _addressLabel.Text = _module.Mailbox!;
        _module.OpenMailbox();
    }

    private void SendNewCode()
    {
        if (!IsLoading)
        {
            _module.SendNewCode();
        }
    }
}
