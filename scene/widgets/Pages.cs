using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Shows one of its object's children at a time: the one in the place of the chosen tab.</summary>
public sealed class Pages : Component
{
    private ToggleGroup? _tabs;

    /// <summary>The name of the row of tabs, which stands beside this object.</summary>
    public string Tabs { get; set; } = string.Empty;

    public void Show(int index)
    {
        for (var i = 0; i < SceneObject.Children.Count; i++)
        {
            SceneObject.Children[i].SetActive(i == index);
        }
    }

    protected override void OnEnable()
    {
        _tabs = SceneObject.Parent?.Find(Tabs)?.GetComponent<ToggleGroup>();
        if (_tabs is not null)
        {
            _tabs.Chosen += Choose;
            Show(_tabs.Current?.SceneObject.SiblingIndex ?? 0);
        }
    }

    protected override void OnDisable()
    {
        if (_tabs is not null)
        {
            _tabs.Chosen -= Choose;
        }
    }

    private void Choose(Toggle tab) => Show(tab.SceneObject.SiblingIndex);
}
