using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Engine.Actions;
using Engine.Driver;
using Sixaside.Samples;

namespace Sixaside.Window;

/// <summary>
/// Compiles the game's methods while the player still looks at the first screen. Otherwise each is compiled when it is first called, and
/// the first minute of the first match stutters.
/// </summary>
internal static class WarmUp
{
    private static readonly string[] Assemblies = ["Scene", "Sixaside", "Engine", "Client", "Sixaside.Server", "Newtonsoft.Json"];

    public static Thread Start()
    {
        var thread = new Thread(Run) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "warm-up" };
        thread.Start();
        return thread;
    }

    private static void Run()
    {
        PlayMatch();
        foreach (var type in Assemblies.SelectMany(name => Assembly.Load(name).GetTypes()))
        {
            if (type.ContainsGenericParameters || type.IsInterface)
            {
                continue;
            }

            const BindingFlags own = BindingFlags.DeclaredOnly
                | BindingFlags.Instance | BindingFlags.Static
                | BindingFlags.Public | BindingFlags.NonPublic;
            foreach (var method in type.GetMethods(own).Cast<MethodBase>().Concat(type.GetConstructors(own)))
            {
                if (!method.IsAbstract && !method.ContainsGenericParameters)
                {
                    Prepare(method);
                }
            }
        }
    }

    // Bots against bots, without a picture: what is called most is compiled best, and generic types cannot be prepared by name.
    private static void PlayMatch()
    {
        var config = ShippedMatches.ReadConfig();
        var side = new Side();
        var board = ShippedMatches.MakeBoard(config, ShippedMatches.ReadAthletes(), seed: 1, side, side);
        new HeadlessMatch(MatchControl.Use(config, board), config).Play();
    }

    private static void Prepare(MethodBase method)
    {
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception failure)
        {
            // Whoever calls it will hear the same in its place.
            Debug.WriteLine($"{method.DeclaringType}.{method.Name}: {failure.Message}");
        }
    }
}
