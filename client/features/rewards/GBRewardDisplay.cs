using Client.Features.Missions.Leagues;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>A prize as a large picture. What can be drawn better than by its icon has a display of its own.</summary>
public sealed class GBRewardDisplay : Component
{
    [ViewPart] private readonly States _kind = null!;
    [ViewPart] private readonly EnergyDisplay _energyReward = null!;
    [ViewPart] private readonly ArenaDisplay _arenaReward = null!;
    [ViewPart] private readonly LeagueDisplay _leagueReward = null!;
    [ViewPart] private readonly Image _thing = null!;

    public void DisplayReward(PackedReward reward)
    {
        switch (reward.Type)
        {
            case RewardType.Currency:
                _kind.Show("heap");
                _energyReward.DisplayReward(reward);
                break;
            case RewardType.Arena:
                _kind.Show("arena");
                _arenaReward.DisplayReward(reward);
                break;
            case RewardType.League:
                _kind.Show("league");
                _leagueReward.DisplayReward(reward);
                break;
            default:
                _kind.Show("thing");
                var look = PrizeLook.Of(reward);
                (_thing.Sprite, _thing.Color) = (look.Picture, look.Color);
                break;
        }
    }
}

/// <summary>Energy, or another currency: a heap, the higher the more there is.</summary>
public sealed class EnergyDisplay : Component
{
    [ViewPart] private readonly Pile _bags = null!;

    /// <summary>Only where nothing beside it says how much it is.</summary>
    [ViewPart] private readonly Label? _amount;

    public void DisplayReward(PackedReward reward)
    {
        var look = PrizeLook.Of(reward);
        (_bags.Sprite, _bags.Color, _bags.Size) = (look.Picture, look.Color, (PileSize)reward.GetPackAssetSize());
        _amount?.Text = look.Text;
    }
}

/// <summary>A new ground. Each has a picture here that is called like it.</summary>
public sealed class ArenaDisplay : Component
{
    public void DisplayReward(PackedReward reward)
    {
        foreach (var arena in SceneObject.Children)
        {
            arena.SetActive(arena.Name == reward.ArenaId);
        }
    }
}

/// <summary>The sign of a new league.</summary>
public sealed class LeagueDisplay : Component
{
    [ViewPart] private readonly Image _sign = null!;

    public void DisplayReward(PackedReward reward) => _sign.Sprite = LeagueIcons.Of(reward.GetLeague());
}
