using System.Text.Json.Nodes;
using Microsoft.Extensions.Time.Testing;
using Server.Accounts;
using Server.Rpc;
using Sixaside.Samples;

namespace Tests.Server;

public sealed class AccountTests
{
    [Fact]
    public void Every_device_is_a_player_of_its_own()
    {
        using var server = new TestServer();

        var (first, second) = (server.SignIn(), server.SignIn());
        first.StartMatch();

        Assert.NotEqual(first.Id, second.Id);
        Assert.Null(second.Call("getActiveMatch3", new { pid = first.Id })["match2"]);
        Assert.Equal(3015, Assert.Throws<RpcException>(() => server.SignIn("guessed")).Code);
    }

    [Fact]
    public void The_game_itself_has_one_player_whatever_became_of_the_tokens()
    {
        using var server = new TestServer(options => options with { OneLocalPlayer = true });
        var before = server.SignIn();
        before.Rename("Zoe");

        var after = server.SignIn("a token from another time");

        Assert.Equal(before.Id, after.Id);
        Assert.Equal("Zoe", after.Name());
    }

    /// <summary>They find the port of the player's own server, and any token would do there.</summary>
    [Fact]
    public void Other_users_of_the_computer_get_no_session_of_the_games_own_player()
    {
        using var server = new TestServer(options => options with { OneLocalPlayer = true });

        var refusal = Assert.Throws<RpcException>(
            () => TestServer.Call(new Uri(server.Address, "/rpc/v1"), "createSession2", new { loginToken = "guessed", version = "1.0" }));

        Assert.Equal(RpcErrorCode.Forbidden, refusal.Code);
    }

    [Fact]
    public void A_session_needs_the_current_documents()
    {
        using var server = new TestServer(options => options with { Documents = [new LegalDocument("terms", "3")] });
        var player = new TestPlayer(server);
        var loginToken = player.LogIn();

        var refusal = Assert.Throws<RpcException>(() => player.Open(loginToken));
        var details = (JsonNode)refusal.Details!;
        Assert.Equal((3014, """[{"document":"terms","version":"3"}]"""), (refusal.Code, details["missing"]!.ToJsonString()));

        var pid = details.Text("pid");
        var forAnother = new { pid = "somebody else", loginToken, documents = Array.Empty<object>() };
        Assert.Equal(401, player.Refusal("updateUserConsent", forAnother));
        player.Call("updateUserConsent", new { pid, loginToken, documents = new[] { new { document = "terms", version = "3" } } });

        player.Open(loginToken);
        Assert.Equal(pid, player.Id);
    }

    [Theory]
    [InlineData(false, "1.9.12", "goto_store")]
    [InlineData(false, "unknown", "goto_store")]
    [InlineData(false, "1.10.0", "")]
    [InlineData(true, "1.10.0", "terminate_app")]
    public void Whoever_cannot_play_now_is_told_why_and_gets_no_session(bool isClosed, string version, string action)
    {
        using var server = new TestServer(options => options with
        {
            OneLocalPlayer = true,
            IsClosed = isClosed,
            OldestGame = new GameVersion(new Version(1, 10, 0), new Uri("https://example.com/new")),
        });

        var answer = server.Call("createSession2", new { loginToken = "", version });

        Assert.Equal(action, answer.Text("messageDialog.action"));
        Assert.Equal(action.Length == 0, answer["session"] is not null);
    }

    [Fact]
    public void An_address_brings_a_player_back_on_another_device()
    {
        using var server = new TestServer();
        var (player, other) = (server.SignIn(), server.SignIn());
        const string Email = "zoe@example.com";

        player.Call("createEmailOtp", new { email = Email });
        Assert.Equal(3, player.Refusal("loginWithEmail", new { email = Email, otp = "wrong" }));
        for (var tries = 0; tries < 3; tries++)
        {
            // The answer came too late for the client, which asks again by itself.
            player.Call("loginWithEmail", new { email = Email, otp = LastCode(server) });
        }

        Assert.Equal(3, other.Refusal("loginWithEmail", new { email = Email, otp = LastCode(server), version = "1.0" }));
        other.Call("createEmailOtp", new { email = Email });
        var moved = new TestPlayer(server);
        moved.Open(other.Call("loginWithEmail", new { email = Email, otp = $"{LastCode(server)}7", version = "1.0" }).Text("login.token"));
        Assert.Equal(player.Id, moved.Id);

        other.Call("createEmailOtp", new { email = Email });
        Assert.Equal(7, other.Refusal("loginWithEmail", new { email = Email, otp = LastCode(server) }));
        Assert.Equal(-32602, other.Refusal("createEmailOtp", new { email = "zoe" }));
    }

    [Fact]
    public void A_code_cannot_be_guessed()
    {
        using var server = new TestServer();
        var player = server.SignIn();
        const string Email = "zoe@example.com";

        player.Call("createEmailOtp", new { email = Email });
        for (var i = 0; i < 5; i++)
        {
            player.Refusal("loginWithEmail", new { email = Email, otp = "wrong" });
        }

        // Not even the right code helps before the time is over, and there is no other until then.
        Assert.Equal(429, player.Refusal("loginWithEmail", new { email = Email, otp = LastCode(server) }));
        player.Call("createEmailOtp", new { email = Email });
        Assert.Equal(429, player.Refusal("loginWithEmail", new { email = Email, otp = LastCode(server) }));

        server.Pass(Codes.Life);
        player.Call("createEmailOtp", new { email = Email });
        player.Call("loginWithEmail", new { email = Email, otp = LastCode(server) });
    }

    /// <summary>Whoever guesses has a code of their own, and tries of their own.</summary>
    [Fact]
    public void Guesses_of_others_lock_nobody_out()
    {
        var codes = new Codes(mostOfCaller: 100, TimeProvider.System);
        var right = "";
        codes.Issue("zoe@example.com", "owner", (code, _) => right = code);
        codes.Issue("zoe@example.com", "guesser", (_, _) => { });
        for (var i = 0; i < 10; i++)
        {
            Assert.Throws<RpcException>(() => codes.Use("zoe@example.com", "guesser", right, "sign in"));
        }

        codes.Use("zoe@example.com", "owner", right, "sign in");
    }

    /// <summary>A household has as many network addresses as it likes, and may know as many players.</summary>
    [Theory]
    [InlineData(1000, 1, 30)]
    [InlineData(1, 1000, 100)]
    public void However_many_guess_at_codes_they_have_few_tries_and_flood_no_mailbox(int callers, int players, int most)
    {
        var codes = new Codes(mostOfCaller: 100, TimeProvider.System);
        var (letters, tries) = (0, 0);
        for (var i = 0; i < 1000; i++)
        {
            var (caller, player) = ($"{i % callers}", $"{i % players}@example.com");
            Record.Exception(() => codes.Issue(player, caller, (_, _) => letters++));
            for (var guess = 0; guess < 5; guess++)
            {
                var refusal = Assert.Throws<RpcException>(() => codes.Use(player, caller, "wrong", "sign in"));
                tries += refusal.Code == RpcErrorCode.WrongCode ? 1 : 0;
            }
        }

        Assert.Equal((most, most), (letters, tries));
    }

    /// <summary>Many may share an address, and one of them does all that it allows.</summary>
    [Fact]
    public void Whoever_guesses_all_day_keeps_nobody_behind_the_same_address_out_for_long()
    {
        var clock = new FakeTimeProvider();
        var codes = new Codes(mostOfCaller: 100, clock);
        var tries = 0;
        for (var player = 0; player < 20; player++)
        {
            Guess($"{player}@example.com", times: 5);
        }

        SignIn("zoe@example.com");

        for (var player = 20; player < 90; player++)
        {
            Guess($"{player}@example.com", times: 1);
        }

        Assert.Equal(100, tries);
        clock.Advance(TimeSpan.FromMinutes(15));
        SignIn("ada@example.com");

        void Guess(string player, int times)
        {
            codes.Issue(player, "shared", (_, _) => { });
            for (; times > 0; times--)
            {
                var refusal = Assert.Throws<RpcException>(() => codes.Use(player, "shared", "wrong", "sign in"));
                tries += refusal.Code == RpcErrorCode.WrongCode ? 1 : 0;
            }
        }

        void SignIn(string player)
        {
            var right = "";
            codes.Issue(player, "shared", (code, _) => right = code);
            codes.Use(player, "shared", right, "sign in");
        }
    }

    [Fact]
    public void Without_a_session_an_address_has_so_many_calls_a_minute()
    {
        using var server = new TestServer(options => options with { GuestCalls = 4 });
        var player = server.SignIn();

        player.Call("generateDeviceToken");
        Assert.Equal(429, player.Refusal("generateDeviceToken"));
        Assert.NotNull(player.Scene("lobby"));

        server.Pass(TimeSpan.FromMinutes(1));
        server.SignIn();
    }

    private static string LastCode(TestServer server)
    {
        var letter = new DirectoryInfo(Path.Combine(server.Options.DataFolder, "mailbox")).GetFiles().MaxBy(file => file.LastWriteTimeUtc)!;
        return File.ReadAllText(letter.FullName).TrimEnd()[^6..];
    }
}
