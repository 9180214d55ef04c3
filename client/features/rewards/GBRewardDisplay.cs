using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>A prize as a large picture. What is counted lies in a heap, the higher the more there is.</summary>
public sealed class GBRewardDisplay : Component
{
    [ViewPart] private readonly States _kind = null!;
    [ViewPart] private readonly Pile _pile = null!;
    [ViewPart] private readonly Image _thing = null!;

    public void DisplayReward(PackedReward reward)
    {
        var look = PrizeLook.Of(reward);
        _kind.Show(look.Amount is null ? "thing" : "heap");
        (_thing.Sprite, _thing.Color) = (look.Picture, look.Color);
        (_pile.Sprite, _pile.Color, _pile.Size) = (look.Picture, look.Color, (PileSize)reward.GetPackAssetSize());
    }

    /// <summary>The best of several, or nothing where there is none.</summary>
    public void DisplayBest(IReadOnlyCollection<PackedReward>? rewards)
    {
        SceneObject.SetActive(rewards is { Count: > 0 });
        if (rewards is { Count: > 0 })
        {
            DisplayReward(PackedReward.Sort(rewards)[0]);
        }
    }
}
