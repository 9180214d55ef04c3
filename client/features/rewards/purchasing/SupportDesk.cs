using Client.Core;
using Client.Features.Rewards.Shop;
using Client.Platform;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Rewards.Purchasing;

/// <summary>People who can give a player what the server does not.</summary>
internal sealed class SupportDesk(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IFirebaseCrashlyticsService _crashReporter = null!;

    /// <summary>Tells them of a payment without goods, if this installation names their address. Their answer is not awaited.</summary>
    public void SendSupportTicket(Purchasable item, StorePurchase payment)
    {
        _crashReporter.ReportException($"Nothing was delivered for payment {payment.TransactionId}");
        var shop = _client.GetRecord<ShopData>();
        if (shop.SupportTicketURL is not { } address)
        {
            return;
        }

        var ticket = new PurchaseSupportPayload(
            $"Purchase Reward Failed {_session.GetPlayerID()}",
            $"playerId:{_session.GetPlayerID()}\nsessionId:{_session.GetSessionID()}\n{item.Describe(payment)}");
        var request = new ServerRequest(ticket, address, new(shop.SupportTicketHeaders))
        {
            IgnoreConnectionError = true,
        };
        _server.Send(request).Forget();
    }
}
