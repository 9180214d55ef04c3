using System.Diagnostics;
using System.Reflection;
using Client.Core.Records;
using Client.Ui.Widgets.Components;
using Engine.Actions;
using Engine.Board;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Sixaside.Samples;

namespace Sixaside.Window;

/// <summary>
/// Compiles what cannot be compiled with the game while the player still looks at the first screen. Otherwise that happens when it is first
/// called, and the first minute of the first match stutters.
/// </summary>
internal static class WarmUp
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private const int Thoughts = 20;

    public static Thread Start()
    {
        var thread = new Thread(Run) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "warm-up" };
        thread.Start();
        return thread;
    }

    private static void Run()
    {
        ReadMessages();
        Try(nameof(AskBots), AskBots);
    }

    /// <summary>
    /// The code that reads a kind of message is generated and compiled when the first one arrives, and opening a room brings dozens of
    /// kinds.
    /// </summary>
    private static void ReadMessages()
    {
        var contracts = NewSoftJsonSerializer.Contracts;
        var serializer = JsonSerializer.Create(new JsonSerializerSettings { ContractResolver = contracts });
        foreach (var type in Assembly.Load("Client").GetTypes().Where(IsMessage))
        {
            Try(type.Name, () =>
            {
                var message = new JObject().ToObject(type, serializer)!;
                var contract = (JsonObjectContract)contracts.ResolveContract(type);
                foreach (var property in contract.Properties.Where(property => !property.Ignored))
                {
                    contracts.ResolveContract(property.PropertyType!).DefaultCreator?.Invoke();
                    if (property.Writable && !contract.CreatorParameters.Contains(property.PropertyName!))
                    {
                        property.ValueProvider!.SetValue(message, property.ValueProvider.GetValue(message));
                    }
                }
            });
        }
    }

    /// <summary>Records, and what rooms read from the widgets and components in them.</summary>
    private static bool IsMessage(Type type) => type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false }
        && (type.IsSubclassOf(typeof(BaseDataRecord)) || type.IsSubclassOf(typeof(ComponentData)) || IsPartOfRecord(type));

    private static bool IsPartOfRecord(Type type) => type.Namespace?.StartsWith("Client.Match", StringComparison.Ordinal) == false
        && !type.Name.EndsWith("Event", StringComparison.Ordinal)
        && (type.GetMethod("<Clone>$") is not null
            || type.GetMembers(Own).Any(member => member.IsDefined(typeof(JsonPropertyAttribute))));

    // What is called most is compiled best, and generic types cannot be prepared by name: all athletes decide once, with each holder.
    private static void AskBots()
    {
        var config = ShippedMatches.ReadConfig();
        var side = new Side();
        var board = ShippedMatches.MakeBoard(config, ShippedMatches.ReadAthletes(), seed: 1, side, side);
        var control = MatchControl.Use(config, board);
        board.ChangeState(MatchState.GameOn);
        var clock = 0f;
        foreach (var holder in board.Athletes.Values)
        {
            (board.Ball.HolderId, board.Ball.Possession, board.Ball.Cords) = (holder.Id, holder.Side, holder.Cords);
            for (var i = 0; i < Thoughts; i++)
            {
                clock += 0.1f;
                var view = new BoardTimeViewData(clock, [], new BallViewData(holder.Cords));
                foreach (var athlete in board.Athletes.Values)
                {
                    control.PickActionBehavior(athlete.Id, view, payload: null);
                }
            }
        }
    }

    private static void Try(string what, Action prepare)
    {
        try
        {
            prepare();
        }
        catch (Exception failure)
        {
            // If the game needs it later, the same failure is reported there.
            Debug.WriteLine($"{what}: {failure.Message}");
        }
    }
}
