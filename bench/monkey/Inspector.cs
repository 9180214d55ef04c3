using System.Text.RegularExpressions;
using Client.Features.Lobby;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Bench.Monkey;

/// <summary>Compares what a game at rest shows with what the server has, and a lobby with the first one.</summary>
internal sealed class Inspector(FaultLog log)
{
    private const float LargestGrowth = 1.1f;

    /// <summary>Made once, for whichever screen wants them next.</summary>
    private static readonly string[] KeptObjects = ["preview bank", "SkillInfoRoot"];

    private static readonly Regex TimeLeft = new(@"\d+(d|h|m|s|:\d+)( \d+[hms])?");

    private readonly Dictionary<string, int> _sizes = [];
    private List<string>? _screens;

    public static List<string> ScreensOf(World world) =>
        [.. world.All<Canvas>().Where(canvas => canvas.IsRoot).Select(canvas => canvas.Name)];

    public static List<string> TextsOfLobby(World world) =>
    [
        .. from lobby in world.All<GBLobbyRoot>()
           from label in lobby.SceneObject.GetComponentsInChildren<Label>()
           where label.SceneObject.GetComponentInParent<BriefMessage>() is null
           select $"{label.Name}: {TimeLeft.Replace(label.Text, "...")}" into text
           orderby text
           select text,
    ];

    public void CompareBalances(HeadlessGame game, Monkey monkey)
    {
        var answer = game.Complete(() => game.Root.Modules.Get<IServerModule>().Send(new ServerRequest(new GetScenePayloadData("lobby"))));
        var owned = answer.Data.Records!["lobby"]!.SelectToken("components.topBar.balance")!;

        // What is still being won is counted once the player has seen it.
        var open = monkey.Controls.Select(Monkey.ScreenOf).ToHashSet();
        foreach (var balance in game.World.All<GBBalance>().Where(balance => open.Contains(Monkey.ScreenOf(balance))))
        {
            var shown = balance.SceneObject.GetComponentInChildren<RollingNumber>()!.Value;
            var amount = owned.SelectToken($"{CurrencyIn(balance)}.amount")!.Value<long>();
            if (shown != amount)
            {
                log.Report(
                    $"wrong balance of {balance.Currency}",
                    $"shown {shown}, owned {amount} with {string.Join(", ", ScreensOf(game.World))}");
            }
        }
    }

    /// <summary>Under the lobby there is nothing else, and over it only what goes by itself.</summary>
    public void CompareScreens(World world)
    {
        var screens = ScreensOf(world);
        _screens ??= screens;
        var others = screens.Except(_screens).Except(["tooltip"]).ToList();
        if (others.Count > 0)
        {
            log.Report($"left open: {string.Join(", ", others)}", string.Join(", ", screens));
        }
    }

    /// <summary>The lobby says what it says to somebody who has just come in.</summary>
    /// <param name="said">Its texts before it was opened anew.</param>
    /// <param name="world">Where it is now.</param>
    public void CompareTexts(List<string> said, World world)
    {
        var texts = TextsOfLobby(world);
        if (!said.SequenceEqual(texts))
        {
            var (old, fresh) = (said.Except(texts), texts.Except(said));
            log.Report("the lobby was outdated", $"it said {string.Join(" | ", old)}, and says {string.Join(" | ", fresh)}");
        }
    }

    /// <summary>A lobby is as large as the first one; its cards differ a little.</summary>
    public void CompareSizes(HeadlessGame game)
    {
        // Idle effects stay for their next turn, a few of each kind.
        var modules = game.Root.Modules.Distinct.Where(module => module is not SoundsAndVFXModule);
        Compare("listeners", modules.Sum(module => module.Broadcaster.ListenerCount));
        Compare("objects", Count(game.World.Roots));
    }

    private static string CurrencyIn(GBBalance balance) => balance.Currency == "energy" ? "energy" : $"{balance.Currency}s";

    private static int Count(IEnumerable<SceneObject> objects) =>
        objects.Where(part => !KeptObjects.Contains(part.Name)).Sum(part => 1 + Count(part.Children));

    private void Compare(string what, int count)
    {
        if (!_sizes.TryAdd(what, count) && count > _sizes[what] * LargestGrowth)
        {
            log.Report($"more and more {what}", $"{_sizes[what]} at first, now {count}");
        }
    }
}
