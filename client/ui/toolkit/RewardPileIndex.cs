using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>Shows one of several piles of a reward: the more it is, the higher the pile.</summary>
public sealed class RewardPileIndex : Component
{
    [ViewPart("rewardPile")] private readonly List<SceneObject> _rewardPiles = [];

    /// <param name="index">Which one; a number that there is no pile for shows none.</param>
    public void SetActivePile(int index)
    {
        for (var i = 0; i < _rewardPiles.Count; i++)
        {
            _rewardPiles[i].SetActive(i == index);
        }
    }
}
