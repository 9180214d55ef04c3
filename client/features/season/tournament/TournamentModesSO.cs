using System.Runtime.Serialization;
using Scene.Assets;

namespace Client.Features.Season.Tournament;

public enum TournamentModesEnum
{
    [EnumMember(Value = "no-tournament")]
    NoTournament = 0,

    /// <summary>Each goal counts.</summary>
    [EnumMember(Value = "hotshot")]
    Hotshot = 1,

    /// <summary>Many goals in one match count.</summary>
    [EnumMember(Value = "zuzuveroz")]
    StreetKing = 2,
}

/// <summary>The kinds of cups there are. Their pictures are views that are called like them.</summary>
public sealed record TournamentModesSO(
    IReadOnlyList<TournamentModeData> TournamentModes, NoTournamentModeData NoTournamentModeData) : IAsset<TournamentModesSO>
{
    public static string Folder => "game";

    public static string Extension => ".json";

    /// <summary>The kind of cup that the server calls like this.</summary>
    public static TournamentModesEnum KindOf(string? mode) => mode switch
    {
        "hotshot" => TournamentModesEnum.Hotshot,
        "zuzu-veroz" => TournamentModesEnum.StreetKing,
        _ => TournamentModesEnum.NoTournament,
    };

    public static TournamentModesSO Read(AssetFile file) => file.ReadJson<TournamentModesSO>();
}

/// <param name="TournamentName">As the player reads it.</param>
/// <param name="ModeEnum">Which one it is.</param>
public abstract record BaseTournamentModeData(string TournamentName, TournamentModesEnum ModeEnum);

/// <param name="TournamentName">As the player reads it.</param>
/// <param name="ModeEnum">Which one it is.</param>
/// <param name="TournamentSceneBannerImg">What stands over its steps.</param>
public sealed record TournamentModeData(string TournamentName, TournamentModesEnum ModeEnum, string TournamentSceneBannerImg)
    : BaseTournamentModeData(TournamentName, ModeEnum);

/// <summary>What the lobby shows between two cups.</summary>
public sealed record NoTournamentModeData(string TournamentName, TournamentModesEnum ModeEnum, string LobbyWidgetPopupText)
    : BaseTournamentModeData(TournamentName, ModeEnum);
