using Client.Core.Tools;
using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Account;

/// <summary>Asks for an e-mail address.</summary>
public abstract class GBEmailWindow<TModule> : GBAccountWindow<TModule>
    where TModule : class, IEmailModuleInternal
{
    [ViewPart] protected readonly Button _hideButton = null!;
    [ViewPart] protected readonly Button _switchButton = null!;

    /// <summary>Whoever comes back can mend a slip.</summary>
    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _field.Text = _module.CachedEmail ?? string.Empty;
    }

    protected override string Incomplete => "Invalid Address";

    protected override bool IsComplete(string text) => UserIdentificationUtils.IsValidEmail(text);

    protected override Task Send(string text) => _module.CreateLoginOtp(text);
}
