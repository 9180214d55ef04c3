using Bench;
using Bench.Control;
using Bench.Economy;
using Bench.Matches;
using Bench.Monkey;
using Bench.Rules;
using Newtonsoft.Json;

IMeasure[] measures =
[
    new EngineMeasure(),
    new MatchesMeasure(),
    new StrengthMeasure(),
    new SkillsMeasure(),
    new ControlMeasure(),
    new UpgradesMeasure(),
    new MapMeasure(),
    new StoryMeasure(),
    new MovementMeasure(),
    new EconomyMeasure(),
    new ServerMeasure(),
    new MonkeyMeasure(),
    new DamageMeasure(),
    new FramesMeasure(),
    new FiguresMeasure(),
    new StartMeasure(),
    new RoadMeasure(),
    new ScreensMeasure(),
    new MemoryMeasure(),
    new MomentsMeasure(),
];

var name = args.FirstOrDefault();
var measure = Array.Find(measures, m => m.Name == name);
if (measure is null)
{
    Console.WriteLine("dotnet run -c Release --project bench -- NAME [--count N] [--seed N]");
    foreach (var known in measures)
    {
        Console.WriteLine($"  {known.Name,-10}{known.Description}");
    }

    return name is null ? 0 : 1;
}

if (measure.Run(new BenchOptions(args[1..])) is { } result)
{
    Console.WriteLine(JsonConvert.SerializeObject(result));
}

return 0;
