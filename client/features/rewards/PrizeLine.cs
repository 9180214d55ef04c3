using Scene.Objects;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>Everything that can be won, in one line.</summary>
public sealed class PrizeLine : Component
{
    private readonly List<GBPrizeDisplay> _prizes = [];
    [ViewPart] private readonly ViewItem _prize = null!;

    public void Show(IReadOnlyCollection<PackedReward>? packs)
    {
        foreach (var old in _prizes)
        {
            old.SceneObject.Destroy();
        }

        _prizes.Clear();
        foreach (var kind in PackedReward.Sort(packs ?? []).GroupBy(PrizeLook.Of))
        {
            var prize = _prize.Create<GBPrizeDisplay>();
            prize.Show(kind.First(), kind.Count());
            _prizes.Add(prize);
        }
    }
}
