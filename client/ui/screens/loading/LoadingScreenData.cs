using Client.Core.Records;

namespace Client.Ui.Screens.Loading;

public enum LoadingScreenType
{
    Lobby = 0,
    Game = 1,

    /// <summary>For the short way from one menu to the next.</summary>
    Loader = 2,

    /// <summary>The game's name. It goes by itself.</summary>
    Logo = 3,

    /// <summary>Before the first match of a new player.</summary>
    Vurud = 4,
}

public sealed class LoadingScreenData : BaseDataRecord
{
    public const string DefaultLoadingScreenName = "DefaultLoadingScreen";
    public const string LoadingScreenWithVurudName = "LoadingScreenWithVurud";
    public const string LoaderAsset = "Loader";
    public const string LogoAsset = "Logo Loader";

    /// <summary>From the wish for a loading screen until there is something to see again.</summary>
    public bool IsLoading { get; set; }

    /// <summary>When it began, by the client's clock.</summary>
    public long LoadingStopwatch { get; set; }

    public string LoadingSource { get; set; } = ShowLoadingScreenEvent.Unknown;

    public string LoadingDestination { get; set; } = ShowLoadingScreenEvent.Unknown;

    public override string GetJSONName() => "loadingscreen";

    public static string AssetOf(LoadingScreenType type) => type switch
    {
        LoadingScreenType.Loader => LoaderAsset,
        LoadingScreenType.Logo => LogoAsset,
        LoadingScreenType.Vurud => LoadingScreenWithVurudName,
        _ => DefaultLoadingScreenName,
    };
}
