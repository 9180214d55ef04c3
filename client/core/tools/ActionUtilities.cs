/*
 * Recognises a special ability by a case-sensitive "skill" in its id; null gives false.
 */
namespace Client.Core.Tools;

public static class ActionUtilities
{
    public static bool IsSpecialAbility(string? actionId) => actionId?.Contains("skill", StringComparison.Ordinal) == true;
}
