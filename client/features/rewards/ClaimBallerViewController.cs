using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Rewards;

/// <summary>Hears when the presentation of a new athlete or skin begins and ends.</summary>
public interface IClaimBallerViewController
{
    void OnClaimBallerOpened()
    {
    }

    void OnClaimBallerClosed();
}

[RegisteredAs<IClaimBallerViewController>]
public sealed class ClaimBallerViewController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IClaimBallerViewController>(modules), IClaimBallerViewController
{
    public void OnClaimBallerOpened() => CallEach(listener => listener.OnClaimBallerOpened());

    public void OnClaimBallerClosed() => CallEach(listener => listener.OnClaimBallerClosed());
}
