using Client.Core.Records;

namespace Client.Ui.Loading;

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
    /// <summary>From the wish for a loading screen until there is something to see again.</summary>
    public bool IsLoading { get; set; }

    public override string GetJSONName() => "loadingscreen";

    public static string AssetOf(LoadingScreenType type) => type switch
    {
        LoadingScreenType.Loader => "Loader",
        LoadingScreenType.Logo => "Logo Loader",
        LoadingScreenType.Vurud => "LoadingScreenWithVurud",
        _ => "DefaultLoadingScreen",
    };
}
