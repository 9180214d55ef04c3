using Client.Core;
using Client.Features.Rewards.Shop;
using Client.Platform;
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
        var shop = client.GetRecord<ShopData>();
        if (shop.SupportTicketURL is not { } address)
        {
            return;
        }

        var session = client.Modules.Get<ISessionModule>();
        var ticket = new PurchaseSupportPayload(
            $"Purchase Reward Failed {session.GetPlayerID()}",
            $"playerId:{session.GetPlayerID()}\nsessionId:{session.GetSessionID()}\n{item.Describe(payment)}");
        var request = new ServerRequest(ticket, address, new(shop.SupportTicketHeaders))
        {
            IgnoreConnectionError = true,
        };
        client.Modules.Get<IServerModule>().Send(request).Forget();
    }
}
