using Client.Core.Records;
using Client.Core.Tools;

namespace Client.Server.Legal;

/// <summary>Where the player has agreed.</summary>
public sealed class ConsentData : BaseDataRecord
{
    /// <summary>
    /// Of this computer in its own network. Looked up at each call and not kept: that takes a while, and the record may never need it.
    /// </summary>
    public string IPAddress => NetworkUtils.GetLocalIPAddress();

    public override string GetJSONName() => "consent_data";
}
