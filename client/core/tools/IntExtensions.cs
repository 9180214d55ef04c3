namespace Client.Core.Tools;

public static class IntExtensions
{
    public static int Abs(this int value) => Math.Abs(value);

    /// <summary>How much of the way to a target is done: 1 when it is reached, and 0 where there is no way.</summary>
    public static float ShareOf(this int done, int target) => target > 0 ? done / (float)target : 0f;
}
