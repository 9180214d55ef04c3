using Client.Core;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens.Errors;
using Newtonsoft.Json.Linq;
using Scene.Objects;
using Scene.Widgets;

namespace Tests.Client.Server;

/// <summary>Servers that are slow, ill or gone, and what the player sees of it.</summary>
public sealed class SendPolicyTests
{
    private static readonly PayloadData Call = new GetAthleteScenePayloadData("juno");

    [Fact]
    public void A_server_in_trouble_gets_three_tries_that_fill_their_slots()
    {
        using var game = Start(_ => new Answer(0.1f, WebRequestResult.ProtocolError, Error: "in trouble", Status: 500), out var transport);
        var start = game.Root.Age;

        var response = Send(game, new ServerRequest(Call));

        Assert.Equal([0, 4, 12], transport.Tries.Select(sent => (int)Math.Round((sent.At - start).TotalSeconds)));
        Assert.Equal(24, (game.Root.Age - start).TotalSeconds, tolerance: 0.2);
        Assert.Equal((500, "in trouble"), (response.Error!.Code, response.Error.Message));
    }

    [Fact]
    public void A_missing_connection_is_tried_until_it_is_back_and_every_try_is_the_same_call()
    {
        using var game = Start(tries => tries < 20 ? Answer.NoConnection : Answer.Records("{}"), out var transport);

        var response = Send(game, new ServerRequest(Call, secureRetries: true));

        Assert.True(response.IsSuccess);
        Assert.Equal(21, transport.Tries.Count);
        Assert.Single(transport.Tries.Select(sent => sent.Headers["idempotency-key"]).Distinct());
        Assert.Equal(0.6, (transport.Tries[1].At - transport.Tries[0].At).TotalSeconds, tolerance: 0.05);
    }

    [Fact]
    public void A_slow_line_to_a_server_of_many_players_is_no_lost_connection()
    {
        using var game = new TestClient(serverOptions: options => options with { OneLocalPlayer = false }).UntilStarted();
        game.Way.Delay = _ => 3f;
        Task<ServerResponse>? answer = null;
        game.Do(() => answer = game.Module<IServerModule>().Send(new ServerRequest(Call)));

        game.Until(() => answer!.IsCompleted || Popup(game) is not null);

        Assert.True(answer!.IsCompletedSuccessfully);
    }

    /// <summary>A refusal is for whoever has asked. That nothing can be saved is for the player.</summary>
    [Theory]
    [InlineData(409, null)]
    [InlineData(-32603, null)]
    [InlineData(507, "view_CannotSave")]
    public void Only_a_full_disk_is_told_to_the_player_in_any_case(int code, string? popup)
    {
        using var game = Start(_ => Answer.Refusal(code), out _);

        Assert.Equal(code, Send(game, new ServerRequest(Call)).Error!.Code);
        game.Step(10);

        Assert.Equal(popup, Popup(game)?.SceneObject.Name);
    }

    [Fact]
    public void The_player_is_told_after_five_seconds_and_may_try_again_when_the_game_has_given_up()
    {
        using var game = Start(_ => Answer.NoConnection, out _);
        var start = game.Root.Age;
        var retries = 0;
        Task<ServerResponse>? sending = null;
        game.Do(() => sending = game.Module<IServerModule>().Send(new ServerRequest(Call), () => retries++));

        game.Until(() => Popup(game) is not null);
        Assert.Equal(5, (game.Root.Age - start).TotalSeconds, tolerance: 0.2);
        Assert.False(ButtonOf(game).SceneObject.IsActive);

        game.Until(() => sending!.IsCompleted);
        game.Until(() => ButtonOf(game).IsUsable);
        Assert.True(game.Press(Popup(game)));
        game.Until(() => Popup(game) is null);
        Assert.Equal(1, retries);
    }

    /// <summary>The one popup is everybody's. Only its button repeats what has failed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_popup_goes_with_the_next_call_that_gets_through_or_fails_in_passing(bool isBack)
    {
        using var game = Start(_ => Answer.NoConnection, out _);
        var retries = 0;
        game.Complete(() => game.Module<IServerModule>().Send(new ServerRequest(Call), () => retries++));
        game.Until(() => ButtonOf(game).IsUsable);

        Send(game, new ServerRequest(isBack ? new GetSkillsPayloadData() : Call) { IgnoreConnectionError = true });

        game.Until(() => Popup(game) is null);
        Assert.Equal(0, retries);
    }

    [Fact]
    public void Each_popup_repeats_what_it_was_about()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        var repeated = new List<string>();
        game.Do(() =>
        {
            var popups = game.Module<IErrorUIModule>();
            popups.ShowErrorPopUp(
                ServerErrors.NoInternetConnection, () => repeated.Add("connection"), timeout: 1f, buttonActive: true).Forget();
            popups.ShowErrorPopUp(ServerErrors.SomethingWentWrong, () => repeated.Add("session"), timeout: 1f, buttonActive: true).Forget();
        });
        foreach (var popup in game.World.All<GBErrorUIModule>().ToArray())
        {
            Assert.True(game.Press(popup));
            game.Until(() => !popup.IsAlive());
        }

        Assert.Equal(["connection", "session"], repeated);
    }

    [Theory]
    [InlineData("<html>Bad gateway</html>")]
    [InlineData("""{ "result": { "session": { "tok""")] // died in the middle of its answer
    [InlineData("")]
    [InlineData("""{ "result": "all right" }""")]
    public void An_answer_that_is_none_is_an_error_and_no_crash(string text)
    {
        using var game = Start(_ => new Answer(0.1f, WebRequestResult.Success, text, Status: 200), out var transport);

        var response = Send(game, new ServerRequest(Call));

        Assert.Equal(ServerErrors.NoInternetConnection, response.Error);
        Assert.Single(transport.Tries);
    }

    [Fact]
    public void A_refusal_is_an_answer_and_raises_no_popup()
    {
        const string Refusal = """{ "error": { "code": 3002, "message": "tired" }, "result": {} }""";
        using var game = Start(_ => new Answer(0.1f, WebRequestResult.Success, Refusal, Status: 200), out _);

        var response = Send(game, new ServerRequest(Call));

        Assert.False(response.IsSuccess);
        Assert.Equal(ServerErrors.NotEnoughEnergy, response.Error);
        Assert.Null(Popup(game));
    }

    [Fact]
    public void A_call_is_one_object_with_named_parameters()
    {
        using var game = Start(_ => Answer.Records("{}"), out var transport);

        Send(game, new ServerRequest(Call));

        var expected = JObject.Parse(
            """{ "id": "1", "jsonrpc": "2.0", "method": "getAthleteScene", "params": { "templateId": "juno" } }""");
        var sent = Assert.Single(transport.Tries);
        Assert.True(JToken.DeepEquals(expected, sent.Call), sent.Call.ToString());
        Assert.Equal("Bearer session-1", sent.Headers["Authorization"]);
        Assert.DoesNotContain("idempotency-key", sent.Headers.Keys);
    }

    /// <summary>A running game, on a server that answers everything but the test's own call.</summary>
    private static TestClient Start(Func<int, Answer> answer, out ScriptedTransport transport)
    {
        transport = ScriptedTransport.For("getAthleteScene", answer);
        return new TestClient(transport: transport).UntilStarted();
    }

    private static ServerResponse Send(TestClient game, ServerRequest request) =>
        game.Complete(() => game.Module<IServerModule>().Send(request));

    private static GBErrorUIModule? Popup(TestClient game) => game.World.All<GBErrorUIModule>().SingleOrDefault();

    private static Button ButtonOf(TestClient game) =>
        Popup(game)!.SceneObject.GetComponentsInChildren<Button>(includeInactive: true).Single();
}
