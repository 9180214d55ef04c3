namespace Scene.Layout;

public enum Axis
{
    Horizontal,
    Vertical,
}
