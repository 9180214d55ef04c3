/*
 * Lists the ways in which an action can be executed. AthleteAction carries one of these values as
 * its type, and its UpdateActionType makes a copy with another one while athlete, target and
 * payload stay the same. The numbers are written out, so a member inserted in the middle does not
 * shift the others.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>How an action is executed. An intent waits for the collision of its name; the tap types are the user's buttons.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteActionType
{
    /// <summary>
    /// Zero makes this the value of a field that nothing has set.
    /// </summary>
    [EnumMember(Value = "hold")]
    Hold = 0,

    [EnumMember(Value = "walk")]
    Walk = 1,

    [EnumMember(Value = "run")]
    Run = 2,

    [EnumMember(Value = "sprint")]
    Sprint = 3,

    [EnumMember(Value = "nitro")]
    Nitro = 4,

    [EnumMember(Value = "pass")]
    Pass = 5,

    /// <summary>
    /// An intent and its action are separate members with no fixed distance between their numbers:
    /// 6 and 7 here, 25 and 27 for the intercepted pass, 54 and 53 for the press. Map them by name,
    /// not by arithmetic.
    /// </summary>
    [EnumMember(Value = "pass-grounded-intent")]
    PassGroundedIntent = 6,

    [EnumMember(Value = "pass-grounded")]
    PassGrounded = 7,

    [EnumMember(Value = "pass-lofted-intent")]
    PassLoftedIntent = 8,

    [EnumMember(Value = "pass-lofted")]
    PassLofted = 9,

    [EnumMember(Value = "tap-pass-grounded")]
    TapPassGrounded = 10,

    /// <summary>
    /// The variants of a tap pass declare no EnumMember text, unlike the plain tap pass before
    /// them. They run gentle first, then strong, in the order plain, 180 fallback, 360 fallback: 11
    /// to 13 and 14 to 16.
    /// </summary>
    TapPassGroundedGentle = 11,

    TapPassGrounded180FallbackGentle = 12,

    TapPassGrounded360FallbackGentle = 13,

    TapPassGroundedStrong = 14,

    TapPassGrounded180FallbackStrong = 15,

    TapPassGrounded360FallbackStrong = 16,

    /// <summary>
    /// The lofted block repeats the grounded order seven numbers higher: 10 becomes 17 and 16
    /// becomes 23.
    /// </summary>
    [EnumMember(Value = "tap-pass-lofted")]
    TapPassLofted = 17,

    TapPassLoftedGentle = 18,

    TapPassLofted180FallbackGentle = 19,

    TapPassLofted360FallbackGentle = 20,

    TapPassLoftedStrong = 21,

    TapPassLofted180FallbackStrong = 22,

    TapPassLofted360FallbackStrong = 23,

    [EnumMember(Value = "pickup-ball")]
    PickupBall = 24,

    [EnumMember(Value = "intercept-pass-intent")]
    InterceptPassIntent = 25,

    [EnumMember(Value = "intercept-shot-intent")]
    InterceptShotIntent = 26,

    [EnumMember(Value = "intercept-pass")]
    InterceptPass = 27,

    [EnumMember(Value = "intercept-shot")]
    InterceptShot = 28,

    [EnumMember(Value = "receive-pass-intent")]
    ReceivePassIntent = 29,

    [EnumMember(Value = "receive-pass")]
    ReceivePass = 30,

    [EnumMember(Value = "goalie-intercept-pass-intent")]
    GoalieInterceptPassIntent = 31,

    [EnumMember(Value = "goalie-intercept-shot-intent")]
    GoalieInterceptShotIntent = 32,

    [EnumMember(Value = "goalie-intercept-pass")]
    GoalieInterceptPass = 33,

    [EnumMember(Value = "goalie-intercept-shot")]
    GoalieInterceptShot = 34,

    [EnumMember(Value = "shot")]
    Shot = 35,

    [EnumMember(Value = "tap-shot")]
    TapShot = 36,

    /// <summary>
    /// Like the tap pass variants, these two declare no EnumMember text.
    /// </summary>
    TapShotGrounded = 37,

    TapShotLofted = 38,

    [EnumMember(Value = "shot-grounded-intent")]
    ShotGroundedIntent = 39,

    [EnumMember(Value = "shot-grounded")]
    ShotGrounded = 40,

    [EnumMember(Value = "shot-lofted-intent")]
    ShotLoftedIntent = 41,

    [EnumMember(Value = "shot-lofted")]
    ShotLofted = 42,

    [EnumMember(Value = "tackle-intent")]
    TackleIntent = 43,

    [EnumMember(Value = "tackle")]
    Tackle = 44,

    /// <summary>
    /// Being out of range is a type of its own, so a check for Tackle does not cover it.
    /// </summary>
    [EnumMember(Value = "tackle-out-of-range")]
    TackleOutOfRange = 45,

    [EnumMember(Value = "tap-tackle")]
    TapTackle = 46,

    [EnumMember(Value = "slide-tackle-intent")]
    SlideTackleIntent = 47,

    [EnumMember(Value = "slide-tackle")]
    SlideTackle = 48,

    [EnumMember(Value = "slide-tackle-out-of-range")]
    SlideTackleOutOfRange = 49,

    [EnumMember(Value = "tap-slide-tackle")]
    TapSlideTackle = 50,

    [EnumMember(Value = "defend-ball-intent")]
    DefendBallIntent = 51,

    [EnumMember(Value = "defend-ball")]
    DefendBall = 52,

    [EnumMember(Value = "press")]
    Press = 53,

    [EnumMember(Value = "press-intent")]
    PressIntent = 54,

    [EnumMember(Value = "possession-momentum")]
    PossessionMomentum = 55,

    [EnumMember(Value = "activate-skill")]
    ActivateSkill = 56,
}
