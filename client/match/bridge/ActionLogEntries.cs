using Engine.Board;
using Engine.Bots;
using Newtonsoft.Json;

namespace Client.Match.Bridge;

/// <summary>One step between the pitch and the engine, written down for debugging.</summary>
public interface ILogEntry
{
    string GetEntry(int step);
}

/// <summary>What the engine was asked.</summary>
public sealed record PickActionLogEntry(BoardTimeViewData Board, string AthleteId, PickActionPayload? Action) : ILogEntry
{
    public string GetEntry(int step) =>
        $"Step: {step}, Picking Action\n\nAthlete: {AthleteId}\n\n"
        + $"Board: {JsonConvert.SerializeObject(Board)}\n\nAction: {JsonConvert.SerializeObject(Action)}";
}

/// <summary>What it was to carry out.</summary>
public sealed record ExecuteActionLogEntry(BoardTimeViewData Board, AthleteAction Action) : ILogEntry
{
    public string GetEntry(int step) =>
        $"Step: {step}, Executing Action\n\nBoard: {JsonConvert.SerializeObject(Board)}\n\nAction: {JsonConvert.SerializeObject(Action)}";
}
