using Client.Core.Records;
using Client.Core.Tools;

namespace Client.Server.Legal;

/// <summary>Where the player has agreed.</summary>
public sealed class ConsentData : BaseDataRecord
{
    /// <summary>Of this computer in its own network. Asked for only when somebody wants to know: it takes a while.</summary>
    public string IPAddress => NetworkUtils.GetLocalIPAddress();

    public override string GetJSONName() => "consent_data";
}
