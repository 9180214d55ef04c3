using Scene.Objects;

namespace Client.Ui.Toolkit;

/// <summary>Shows one of the piles below its object; a number without a pile shows none.</summary>
public sealed class RewardPileIndex : Component
{
    public void SetActivePile(int index)
    {
        for (var i = 0; i < SceneObject.Children.Count; i++)
        {
            SceneObject.Children[i].SetActive(i == index);
        }
    }
}
