namespace Client.Core.Tools;

public static class IntExtensions
{
    public static int Abs(this int value) => Math.Abs(value);
}
