using Client.Platform;
using System.Text;
using Client.Core;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Rewards.Purchasing;

/// <summary>People who can give a player what the server does not.</summary>
internal static class SupportDesk
{
    /// <summary>Tells them of a payment without goods, if this installation has a support desk. Nobody waits for their answer.</summary>
    public static void SendSupportTicket(BaseClient client, Purchasable item, StorePurchase payment)
    {
        client.Services.Get<IFirebaseCrashlyticsService>().ReportException($"Nothing was delivered for payment {payment.TransactionId}");
        if (client.Settings.SupportDesk is not { } desk)
        {
            return;
        }

        var session = client.Modules.Get<ISessionModule>();
        var ticket = new PurchaseSupportPayload(
            $"Purchase Reward Failed {session.GetPlayerID()}",
            $"playerId:{session.GetPlayerID()}\nsessionId:{session.GetSessionID()}\n{item.Describe(payment)}");
        var credential = Convert.ToBase64String(Encoding.UTF8.GetBytes(Uri.UnescapeDataString(desk.UserInfo)));
        var address = desk.GetComponents(UriComponents.AbsoluteUri & ~UriComponents.UserInfo, UriFormat.UriEscaped);

        // Its own authorization also keeps the player's session from a desk that is none of the game server's.
        var request = new ServerRequest(ticket, address, new() { ["Authorization"] = $"Basic {credential}" })
        {
            IgnoreConnectionError = true,
        };
        client.Modules.Get<IServerModule>().Send(request).Forget();
    }
}
