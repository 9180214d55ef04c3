/*
 * Gives the constant 1 through a static property, without any state.
 */
namespace Engine.Board;

public static class Probe
{
    public static int One => 1;
}
