using Server.Accounts;
using Server.Rpc;

namespace Tests.Server;

public sealed class AccountTests
{
    [Fact]
    public async Task Every_device_is_a_player_of_its_own()
    {
        await using var server = await TestServer.Start();

        var (first, second) = (await server.SignIn(), await server.SignIn());
        await first.StartMatch();

        Assert.NotEqual(first.Id, second.Id);
        Assert.Null((await second.Get("getActiveMatch3", new { pid = first.Id }))["match2"]);
        var guess = new { identifiers = new Dictionary<string, string> { ["soccer-device-id"] = "guessed" } };
        Assert.Equal(401, await ErrorOf(server.Call("loginWithIdentifiers2", guess)));
    }

    [Fact]
    public async Task The_game_itself_has_one_player_whatever_became_of_the_tokens()
    {
        await using var server = await TestServer.Start(options => options with { OneLocalPlayer = true });
        var before = await server.SignIn();
        await before.Rename("Zoe");

        var after = await server.SignIn("a token from another time");

        Assert.Equal(before.Id, after.Id);
        Assert.Equal("Zoe", await after.Name());
    }

    [Fact]
    public async Task A_session_needs_the_current_documents()
    {
        await using var server = await TestServer.Start(options => options with { Documents = [new LegalDocument("terms", "3")] });
        var device = (await server.Call("generateDeviceToken", new { }))["result"]!["device"]!["token"]!.GetValue<string>();
        var identifiers = new Dictionary<string, string> { ["soccer-device-id"] = device };
        var login = (await server.Call("loginWithIdentifiers2", new { identifiers }))["result"]!["login"]!;
        var loginToken = login["token"]!.GetValue<string>();

        var refused = (await server.Call("createSession2", new { loginToken }))["error"]!;
        Assert.Equal(3014, refused["code"]!.GetValue<int>());
        Assert.Equal("""[{"document":"terms","version":"3"}]""", refused["data"]!["missing"]!.ToJsonString());

        var pid = refused["data"]!["pid"]!.GetValue<string>();
        var forAnother = new { pid = "somebody else", loginToken, documents = Array.Empty<object>() };
        Assert.Equal(401, await ErrorOf(server.Call("updateUserConsent", forAnother)));
        await server.Call("updateUserConsent", new { pid, loginToken, documents = new[] { new { document = "terms", version = "3" } } });

        Assert.Equal(pid, (await server.SignInWith(loginToken)).Id);
    }

    [Theory]
    [InlineData(false, "1.9.12", "goto_store")]
    [InlineData(false, "unknown", "goto_store")]
    [InlineData(false, "1.10.0", null)]
    [InlineData(true, "1.10.0", "terminate_app")]
    public async Task Whoever_cannot_play_now_is_told_why_and_gets_no_session(bool isClosed, string version, string? action)
    {
        await using var server = await TestServer.Start(options => options with
        {
            OneLocalPlayer = true,
            IsClosed = isClosed,
            OldestGame = new GameVersion(new Version(1, 10, 0), new Uri("https://example.com/new")),
        });

        var answer = (await server.Call("createSession2", new { loginToken = "", version }))["result"]!;

        Assert.Equal(action, answer["messageDialog"]?["action"]!.GetValue<string>());
        Assert.Equal(action is null, answer["session"] is not null);
    }

    [Fact]
    public async Task An_address_brings_a_player_back_on_another_device()
    {
        await using var server = await TestServer.Start();
        var (player, other) = (await server.SignIn(), await server.SignIn());
        const string Email = "zoe@example.com";

        await player.Get("createEmailOtp", new { email = Email });
        Assert.Equal(3, await ErrorOf(player.Call("loginWithEmail", new { email = Email, otp = "wrong" })));
        await player.Get("loginWithEmail", new { email = Email, otp = LastCode(server) });

        await other.Get("createEmailOtp", new { email = Email });
        var login = await other.Get("loginWithEmail", new { email = Email, otp = LastCode(server), version = "1.0", platform = "" });
        Assert.Equal(player.Id, (await server.SignInWith(login["login"]!["token"]!.GetValue<string>())).Id);

        await other.Get("createEmailOtp", new { email = Email });
        Assert.Equal(7, await ErrorOf(other.Call("loginWithEmail", new { email = Email, otp = LastCode(server) })));
        Assert.Equal(-32602, await ErrorOf(other.Call("createEmailOtp", new { email = "zoe" })));
    }

    [Fact]
    public async Task A_code_cannot_be_guessed()
    {
        await using var server = await TestServer.Start();
        var player = await server.SignIn();
        const string Email = "zoe@example.com";

        await player.Get("createEmailOtp", new { email = Email });
        for (var i = 0; i < 5; i++)
        {
            await player.Call("loginWithEmail", new { email = Email, otp = "wrong" });
        }

        // Not even the right code helps before the time is over, and there is no other until then.
        Assert.Equal(429, await ErrorOf(player.Call("loginWithEmail", new { email = Email, otp = LastCode(server) })));
        await player.Get("createEmailOtp", new { email = Email });
        Assert.Equal(429, await ErrorOf(player.Call("loginWithEmail", new { email = Email, otp = LastCode(server) })));

        server.Clock.Advance(Codes.Life);
        await player.Get("createEmailOtp", new { email = Email });
        await player.Get("loginWithEmail", new { email = Email, otp = LastCode(server) });
    }

    /// <summary>Whoever guesses has a code of their own, and tries of their own.</summary>
    [Fact]
    public void Guesses_of_others_lock_nobody_out()
    {
        var codes = new Codes(TimeProvider.System);
        var (code, _) = codes.Issue("zoe@example.com", "owner");
        codes.Issue("zoe@example.com", "guesser");
        for (var i = 0; i < 10; i++)
        {
            Assert.Throws<RpcException>(() => codes.Use("zoe@example.com", "guesser", code));
        }

        codes.Use("zoe@example.com", "owner", code);
        Assert.Throws<RpcException>(() => codes.Use("zoe@example.com", "owner", code));
    }

    [Fact]
    public async Task Without_a_session_an_address_has_so_many_calls_a_minute()
    {
        await using var server = await TestServer.Start(options => options with { GuestCalls = 4 });
        var player = await server.SignIn();

        await server.Call("generateDeviceToken", new { });
        Assert.Equal(429, await ErrorOf(server.Call("generateDeviceToken", new { })));
        Assert.NotNull(await player.Scene("lobby"));

        server.Clock.Advance(TimeSpan.FromMinutes(1));
        await server.SignIn();
    }

    private static async Task<int> ErrorOf(Task<System.Text.Json.Nodes.JsonNode> call) => (await call)["error"]!["code"]!.GetValue<int>();

    private static string LastCode(TestServer server)
    {
        var letter = new DirectoryInfo(Path.Combine(server.Options.DataFolder, "mailbox")).GetFiles().MaxBy(file => file.LastWriteTimeUtc)!;
        return File.ReadAllText(letter.FullName).TrimEnd()[^6..];
    }
}
