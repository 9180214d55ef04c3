/*
 * Models the opening camera of a lesson, either following the ball or locked to an area, and reads
 * it from JSON. The base class is abstract, so Json.NET cannot create it alone: the converter
 * looks at "type" and builds the matching subclass. These are settings held by a tutorial chapter,
 * not BoardEvents, so they carry no time.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Events;

[JsonConverter(typeof(WireEnumConverter))]
public enum BoardCameraEventType
{
    [EnumMember(Value = "follow-ball")]
    FollowBall = 0,

    [EnumMember(Value = "area-lock")]
    AreaLock = 1,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum BoardCameraLockType
{
    [EnumMember(Value = "chapter1")]
    Chapter1 = 0,

    [EnumMember(Value = "chapter2")]
    Chapter2 = 1,

    [EnumMember(Value = "chapter3")]
    Chapter3 = 2,

    [EnumMember(Value = "chapter4")]
    Chapter4 = 3,

    [EnumMember(Value = "chapter5")]
    Chapter5 = 4,
}

/// <summary>Where the camera looks when a lesson begins.</summary>
[JsonConverter(typeof(BoardCameraEventConvertor))]
public abstract class BoardCameraEvent(BoardCameraEventType type)
{
    [JsonProperty("type")]
    public BoardCameraEventType Type { get; } = type;
}

public sealed class BoardCameraFollowBallEvent() : BoardCameraEvent(BoardCameraEventType.FollowBall);

public sealed class BoardCameraAreaLockEvent(BoardCameraLockType area) : BoardCameraEvent(BoardCameraEventType.AreaLock)
{
    [JsonProperty("area")]
    public BoardCameraLockType Area { get; } = area;
}

public sealed class BoardCameraEventConvertor : DataJsonConverter<BoardCameraEvent>
{
    /// <summary>
    /// Chooses the class by "type" and reads "area" for a lock only: type "area-lock" with area
    /// "chapter3" gives a BoardCameraAreaLockEvent for Chapter3. A new member of
    /// BoardCameraEventType needs its own arm here, or reading it ends in the exception.
    /// </summary>
    protected override BoardCameraEvent Read(JObject source, JsonSerializer serializer) =>
        GetKind<BoardCameraEventType>(source, BoardCameraEventType.FollowBall) switch
        {
            BoardCameraEventType.FollowBall => new BoardCameraFollowBallEvent(),
            BoardCameraEventType.AreaLock => new BoardCameraAreaLockEvent(GetEnum(source, "area", BoardCameraLockType.Chapter1)),
            _ => throw new InvalidOperationException($"BoardCameraEventType {source["type"]} is not supported"),
        };
}
