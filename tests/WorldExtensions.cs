using Scene;

namespace Tests;

public static class WorldExtensions
{
    /// <summary>Sixty steps are a second.</summary>
    public static void Step(this World world, int count)
    {
        for (; count > 0; count--)
        {
            world.Step();
        }
    }
}
