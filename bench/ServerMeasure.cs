/*
 * Starts a server in this process on a temporary data folder, lets many scripted players use it at
 * once over HTTP, and reports how long their calls took. Run blocks on Measure, which plays one
 * evening alone as a warm-up, drops its samples and then starts all evenings together. PlayEvening
 * logs in and plays its matches through Call, which files each duration under the method's name.
 * The evenings share that one dictionary, which is summed up only after all of them have ended.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Server;

namespace Bench;

/// <summary>One evening of play of many players at once, over real HTTP, with every answer on disk before it is given.</summary>
public sealed class ServerMeasure : IMeasure
{
    private const int UsualPlayers = 200;
    private const int Matches = 10;

    /// <summary>
    /// The order within a bag is not kept, which does no harm because Percentile sorts.
    /// </summary>
    private readonly ConcurrentDictionary<string, ConcurrentBag<double>> _milliseconds = [];

    public string Name => "server";

    public string Description => $"the local server under {UsualPlayers} players at once (--count)";

    public object? Run(BenchOptions options)
    {
#pragma warning disable VSTHRD002 // A measure has no main thread that waiting could block.
        return Measure(options.Count(UsualPlayers)).GetAwaiter().GetResult();
#pragma warning restore VSTHRD002
    }

    private async Task<object> Measure(int players)
    {
        var data = Directory.CreateTempSubdirectory("sixaside-bench-");
        try
        {
            // Match time passes for the server on the hurried clock; the durations measured here
            // come from Stopwatch, which that clock does not touch.
            var options = new GameServerOptions { DataFolder = data.FullName, GuestCalls = int.MaxValue, Clock = new HurriedClock() };
            await using var server = await GameServer.Start(options);
            using var http = new HttpClient { BaseAddress = server.Address };

            // The first calls pay for the compiler; players later do not.
            await PlayEvening(http);
            // Otherwise the slow samples of the warm-up would count in the percentiles and the
            // totals.
            _milliseconds.Clear();

            var watch = Stopwatch.StartNew();
            // Walking through the sequence starts the evenings; if one fails, the exception comes
            // only after the others have ended. An evening makes 7 + 10 * 16 = 167 calls, so 200
            // players make 33,400.
            await Task.WhenAll(Enumerable.Range(0, players).Select(_ => PlayEvening(http)));
            var seconds = watch.Elapsed.TotalSeconds;

            Console.WriteLine($"{players} players, {Matches} matches each\n");
            Console.WriteLine($"{"method",-36}{"calls",8}{"median ms",11}{"99 % ms",9}");
            foreach (var (method, times) in _milliseconds.OrderByDescending(entry => entry.Value.Count))
            {
                Console.WriteLine($"{method,-36}{times.Count,8}{Percentile(times, 0.5),11:F1}{Percentile(times, 0.99),9:F1}");
            }

            var all = _milliseconds.Values.SelectMany(times => times).ToList();
            Console.WriteLine($"\n{all.Count} calls in {seconds:F1} s");
            return new
            {
                requestsPerSecond = Math.Round(all.Count / seconds),
                p99Ms = Math.Round(Percentile(all, 0.99), 1),
                methods = _milliseconds.ToDictionary(entry => entry.Key, entry => new
                {
                    calls = entry.Value.Count,
                    medianMs = Math.Round(Percentile(entry.Value, 0.5), 1),
                    p99Ms = Math.Round(Percentile(entry.Value, 0.99), 1),
                }),
            };
        }
        finally
        {
            // The client and then the server are disposed of at the end of the try block, so the
            // folder goes only after the server has let go of it.
            data.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Picks a measured value and does not interpolate: for 200 values and 0.99 the index is 199 *
    /// 0.99 = 197.01, cut to 197, the third largest. It needs at least one value.
    /// </summary>
    private static double Percentile(IReadOnlyCollection<double> values, double share) =>
        values.Order().ElementAt((int)((values.Count - 1) * share));

    /// <summary>The calls of the client in their order, without the time that people take between them.</summary>
    private async Task PlayEvening(HttpClient http)
    {
        var device = (await Call(http, null, "generateDeviceToken", new { })).Text("device.token");
        var login = await Call(http, null, "loginWithIdentifiers2", new Dictionary<string, object>
        {
            ["identifiers"] = new Dictionary<string, string> { ["soccer-device-id"] = device },
        });
        var session = await Call(http, null, "createSession2", new { loginToken = login.Text("login.token") });
        var token = session.Text("session.token");
        // Binds the session's token, which the three calls above had to do without.
        Task<JsonNode> Get(string method, object parameters) => Call(http, token, method, parameters);

        await Get("getSkills", new { });
        await Get("getAthletesCatalog", new { });
        await Get("getGpeSettings", new { });
        await Get("getActiveMatch3", new { pid = "" });
        for (var match = 0; match < Matches; match++)
        {
            await Get("getScene", new { scene = "lobby" });
            await Get("getRankStatus", new { });
            await Get("getAthletesByPid2", new { });
            var matchId = (await Get("initMatch", new { sig = "play/easy" })).Text("match2.id");
            // Odd numbers are shots and even ones goals, and the last two belong to the away team:
            // goals 2, 4 and 6 against goal 8 make it 3 to 1. Number 9 then ends the match.
            for (var sequence = 1; sequence <= 8; sequence++)
            {
                var (type, team) = (sequence % 2 == 0 ? "goal_scored" : "shot_on_goal", sequence > 6 ? "away" : "home");
                await Get("commitMatchEvents", new { matchId, sequence, events = new[] { new { type, team } } });
            }

            await Get("commitMatchEvents", new { matchId, sequence = 9, events = new[] { new { type = "match_finished" } } });
            await Get("getMatchSummary2", new { matchId });
            await Get("getScene", new { scene = "dailyMissions" });
            await Get("getScene", new { scene = "manageTeam" });
        }
    }

    private async Task<JsonNode> Call(HttpClient http, string? token, string method, object parameters)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, http.BaseAddress)
        {
            Content = JsonContent.Create(new { jsonrpc = "2.0", id = "1", method, @params = parameters }),
        };
        if (token is not null)
        {
            request.Headers.Add("Authorization", $"Bearer {token}");
        }

        // The time covers sending and reading the whole body, but not parsing it.
        var start = Stopwatch.GetTimestamp();
        using var response = await http.SendAsync(request);
        var body = await response.Content.ReadAsByteArrayAsync();
        _milliseconds.GetOrAdd(method, _ => []).Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        var answer = JsonNode.Parse(body)!;
        // An answer without a result ends this player's evening and, through WhenAll, fails the
        // whole measure.
        return answer["result"] ?? throw new InvalidOperationException($"{method}: {answer["error"]}");
    }

    /// <summary>A match takes its minute and a half, but nobody here plays it.</summary>
    private sealed class HurriedClock : TimeProvider
    {
        /// <summary>
        /// The 90 seconds of a match pass in 4.5 real milliseconds.
        /// </summary>
        private const int Hurry = 20_000;

        private readonly DateTimeOffset _start = System.GetUtcNow();

        public override DateTimeOffset GetUtcNow() => _start + ((System.GetUtcNow() - _start) * Hurry);
    }
}
