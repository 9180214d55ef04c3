using Client.Core.Records;

namespace Client.Ui.Screens.Back;

public enum BackButtonCorner
{
    Right = 0,
    Left = 1,
}

public sealed class LobbyBackButtonData : BaseDataRecord
{
    public const string BackButtonAssetName = "LobbyBackButton";

    public Action? OnBackAction { get; set; }

    public override string GetJSONName() => "lobby_back_button";
}
