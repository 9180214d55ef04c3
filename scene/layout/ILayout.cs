namespace Scene.Layout;

/// <summary>Something that knows how large it would like to be.</summary>
public interface IMeasured
{
    /// <param name="axis">The axis that is asked for. Widths are asked first; heights may depend on the width that came of it.</param>
    float Measure(Axis axis);
}

/// <summary>Something that sizes its own rectangle or places its children.</summary>
public interface ILayoutController
{
    /// <summary>Called for the widths of a whole tree from the top, then for the heights.</summary>
    void Arrange(Axis axis);
}
