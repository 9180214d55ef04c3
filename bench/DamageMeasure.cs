using System.Collections.Concurrent;
using Client.Server;
using Client.Server.Payloads;
using Newtonsoft.Json.Linq;

namespace Bench;

/// <summary>Turns single bits over in the folder of somebody who has played two evenings, and starts the game with each.</summary>
public sealed class DamageMeasure : IMeasure
{
    private const int MostSteps = 60 * 60;

    // The name that the player takes each evening tells how much of their progress is left.
    private static readonly string[] Evenings = ["first", "second"];

    public string Name => "damage";

    public string Description => "single wrong bits in the player's folder: none may end a start or cost more than the last evening";

    public object Run(BenchOptions options)
    {
        var (closed, killed) = (Directory.CreateTempSubdirectory("sixaside-bench-"), Directory.CreateTempSubdirectory("sixaside-bench-"));
        foreach (var evening in Evenings)
        {
            using var game = new HeadlessGame(closed.FullName);
            Play(game, evening);

            // What is on the disk now is what a power cut would leave.
            Copy(closed, killed);
        }

        var (count, outcomes) = (options.Count(1000), new ConcurrentBag<(string Outcome, string Place)>());
        Parallel.For(0, count, options.Threads, i =>
        {
            var damaged = Directory.CreateTempSubdirectory("sixaside-bench-");
            Copy(i % 2 == 0 ? closed : killed, damaged);
            var place = Damage(damaged, new Random(options.Seed + i));
            outcomes.Add((Start(damaged.FullName), place));
            damaged.Delete(recursive: true);
        });
        closed.Delete(recursive: true);
        killed.Delete(recursive: true);

        foreach (var outcome in outcomes.GroupBy(outcome => outcome.Outcome).OrderBy(group => group.Key))
        {
            var places = outcome.CountBy(one => one.Place)
                .OrderByDescending(place => place.Value)
                .Select(place => $"{place.Key} {place.Value}");
            Console.WriteLine($"{outcome.Count(),6}  {outcome.Key}: {string.Join(", ", places)}");
        }

        int Outcomes(string outcome) => outcomes.Count(one => one.Outcome == outcome);
        var (whole, setBack) = (Outcomes(Evenings[1]), Outcomes(Evenings[0]));
        return new { bits = count, lostNothing = whole, lostAnEvening = setBack, lostMore = count - whole - setBack };
    }

    private static void Play(HeadlessGame game, string evening)
    {
        game.Until(() => game.IsStarted, "the start");
        var lobby = Ask(game, new GetScenePayloadData("lobby"))["lobby"]!;
        var bet = lobby.SelectToken("$..bets[?(@.difficulty == 'EASY')].cta[0].sig")!.Value<string>()!;
        Ask(game, new TerminateMatchPayloadData(Ask(game, new InitMatchPayloadData(bet))["match2"]!["id"]!.Value<string>()!));
        Ask(game, new PlayerIdentityPayloadData(evening, "wing:flag:icon:1"));
    }

    private static void Copy(DirectoryInfo from, DirectoryInfo to)
    {
        foreach (var file in from.GetFiles())
        {
            file.CopyTo(Path.Combine(to.FullName, file.Name), overwrite: true);
        }
    }

    /// <summary>Turns one bit over and tells in which file. Small files are hit as often as large ones.</summary>
    private static string Damage(DirectoryInfo folder, Random random)
    {
        var file = random.GetItems(folder.GetFiles().Where(file => file.Length > 0).OrderBy(file => file.Name).ToArray(), 1)[0];
        var content = File.ReadAllBytes(file.FullName);
        content[random.Next(content.Length)] ^= (byte)(1 << random.Next(8));
        File.WriteAllBytes(file.FullName, content);
        return file.Name;
    }

    /// <summary>The evening that the player is back at, or what became of the start.</summary>
    private static string Start(string folder)
    {
        try
        {
            using var game = new HeadlessGame(folder, serverOptions: options => options with { Log = _ => { } });
            for (var step = 0; step < MostSteps && !game.IsStarted; step++)
            {
                game.World.Step();
            }

            return game.IsStarted
                ? Ask(game, new GetScenePayloadData("lobby"))["lobby"]!.SelectToken("components.userIdentity.name")!.Value<string>()!
                : "no start";
        }
        catch (Exception failure)
        {
            return $"{failure.GetType().Name}: {failure.Message}";
        }
    }

    private static Dictionary<string, JObject?> Ask(HeadlessGame game, PayloadData payload) =>
        game.Complete(() => game.Root.Modules.Get<IServerModule>().Send(new ServerRequest(payload))).Data.Records!;
}
