using Scene.Objects;

namespace Scene.Widgets;

/// <summary>On or off. Inside a <see cref="ToggleGroup"/> exactly one is on: tabs, bets, choices.</summary>
public class Toggle : Button
{
    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            Changed();
            if (value && SceneObject.GetComponentInParent<ToggleGroup>() is { } group)
            {
                group.Choose(this);
            }
        }
    }

    protected override void Click()
    {
        // The chosen one of a group stays chosen; only another choice changes that.
        IsOn = !IsOn || SceneObject.GetComponentInParent<ToggleGroup>() is not null;
        base.Click();
    }
}

/// <summary>Lets only one of the toggles below it be on.</summary>
public sealed class ToggleGroup : Component
{
    public Toggle? Current { get; private set; }

    internal void Choose(Toggle toggle)
    {
        if (Current == toggle)
        {
            return;
        }

        var left = Current;
        Current = toggle;
        if (left.IsAlive())
        {
            left.IsOn = false;
        }
    }
}
