using Server.Players;
using Server.Rpc;
using Server.Tables;

namespace Server.Athletes;

/// <summary>Who plays where.</summary>
public sealed class LineUps(GameTables tables)
{
    private const string Assign = "assign";
    private const string Swap = "swap";

    public Answer Scene(PlayerCall call)
    {
        var player = call.Player;
        var lineup = new { id = "main", formation = "2-2-1" };
        List<object> widgets = [new { id = "lineup", asset = "Line_Up_6x6", payload = new { type = "manage_lineup", lineup } }];
        widgets.AddRange(LineUpPosition.All.Select((position, i) => new
        {
            payload = new
            {
                position = Shown(player, i),
                availableAthletes = player.Athletes.Where(owned => !player.LineUp.Contains(owned.Id) && RoleOf(owned) == position.Role)
                    .OrderByDescending(PowerOf)
                    .Select(owned => new { athlete = Shown(owned), assign = new { cta = AssignTo(i, owned) } }),
                availableSwaps = Enumerable.Range(0, LineUpPosition.All.Count)
                    .Where(other => other != i && LineUpPosition.All[other].Role == position.Role)
                    .Select(other => new
                    {
                        position = Shown(player, other),
                        // It names who stands where afterwards: asked twice, nothing turns back.
                        swap = new { cta = Signature.Action(Swap, i, player.LineUp[other], other, player.LineUp[i]) },
                        status = "available",
                    }),
            },
        }));
        return new Answer
        {
            ["lineup"] = new
            {
                widgets,
                components = new { topBar = new { balance = player.Wallet.ToBalance() } },
            },
        };
    }

    /// <summary>For an athlete's own screen: take the place of the weakest one of the same role.</summary>
    public object? AssignOffer(Player player, OwnedAthlete owned)
    {
        if (player.LineUp.Contains(owned.Id))
        {
            return null;
        }

        var place = Enumerable.Range(0, player.LineUp.Count).Where(i => LineUpPosition.All[i].Role == RoleOf(owned))
            .MinBy(i => AthleteGrowth.Attributes(tables, player.Athlete(player.LineUp[i])).Average);
        return new { assign = new { cta = AssignTo(place, owned) }, athlete = Shown(player.Athlete(player.LineUp[place])) };
    }

    public bool HasBetterOnBench(Player player) => player.Athletes.Exists(owned =>
        !player.LineUp.Contains(owned.Id)
        && player.LineUp.Where((_, place) => LineUpPosition.All[place].Role == RoleOf(owned))
            .Any(id => PowerOf(player.Athlete(id)) < PowerOf(owned)));

    public Answer AssignAthlete(PlayerCall call)
    {
        if (Signature.Read(call.Parameters.Text("sig"), Assign, 2) is not [var place, var id])
        {
            throw RpcException.OutdatedSignature();
        }

        Put(call.Player, [(place, id)]);
        return new Answer();
    }

    public Answer SwapPositions(PlayerCall call)
    {
        if (Signature.Read(call.Parameters.Text("sig"), Swap, 4) is not [var first, var firstId, var second, var secondId])
        {
            throw RpcException.OutdatedSignature();
        }

        Put(call.Player, [(first, firstId), (second, secondId)]);
        return new Answer();
    }

    private static object[] AssignTo(int place, OwnedAthlete owned) => Signature.Action(Assign, place, owned.Id);

    private object Shown(Player player, int place) => new
    {
        role = (int)LineUpPosition.All[place].Role,
        roleIndex = LineUpPosition.All[place].Index,
        athlete = Shown(player.Athlete(player.LineUp[place])),
    };

    private object Shown(OwnedAthlete owned) => new { id = owned.Id, power = PowerOf(owned) };

    private int PowerOf(OwnedAthlete owned) => AthleteGrowth.Attributes(tables, owned).Total;

    /// <summary>Changes the line-up, unless an athlete would then play twice or out of their role.</summary>
    private void Put(Player player, IEnumerable<(string Place, string AthleteId)> moves)
    {
        var lineUp = player.LineUp.ToArray();
        foreach (var (text, id) in moves)
        {
            if (!int.TryParse(text, out var place)
                || place < 0
                || place >= lineUp.Length
                || RoleOf(player.Athlete(id)) != LineUpPosition.All[place].Role)
            {
                throw RpcException.OutdatedSignature();
            }

            lineUp[place] = id;
        }

        if (lineUp.Distinct().Count() < lineUp.Length)
        {
            throw RpcException.OutdatedSignature();
        }

        player.LineUp.Clear();
        player.LineUp.AddRange(lineUp);
    }

    private Role RoleOf(OwnedAthlete owned) => tables.Athletes[owned.TemplateId].Role;
}
