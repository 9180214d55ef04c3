using Client.Core;
using Client.Core.Assets;

namespace Client.Server.Session;

/// <summary>Whether the server lets the game start, or has something to say first.</summary>
internal sealed class JourneyCheck(IModule session, MessageDialogData message, IAssetService assets)
{
    /// <summary>If not, the screen that says why is up.</summary>
    public async Task<bool> CheckJourney()
    {
        switch (message.IsEnabled ? message.Action : null)
        {
            case "terminate_app":
                Expect("MaintenanceModeDialog");
                (await assets.InstantiateAsset<GBReloadModule>("view_NeedsMaintenanceScreenPrefab")).Initialize(session);
                return false;

            case "goto_store":
                Expect("ForceUpdateDialog");
                var update = await assets.InstantiateAsset<GBGotoUrlModule>("view_NeedsUpdateScreenPrefab");
                update.Initialize(session);
                update.Url = message.Context?.Url;
                return false;

            default:
                return true;
        }
    }

    private void Expect(string assetName)
    {
        if (message.AssetName != assetName)
        {
            throw new NotSupportedException($"not supported AssetName {message.AssetName}");
        }
    }
}
