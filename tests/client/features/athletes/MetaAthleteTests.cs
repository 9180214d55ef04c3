using System.Numerics;
using Client.Features.Athletes;
using Client.Match.Actors;
using Scene.Animation;
using Scene.Rendering;

namespace Tests.Client.Features.Athletes;

public sealed class MetaAthleteTests : IDisposable
{
    private readonly TestClient _game = new TestClient().UntilStarted();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Athletes_come_in_stand_and_answer_as_their_temper_has_it()
    {
        var athlete = Create("baller:rika", MetaAthletesAnimationsEnum.Entry);
        var animator = athlete.SceneObject.GetComponent<Animator>()!;
        _game.Step();
        Assert.Equal("CockyEntry", animator.Pose.Clip);

        // Whoever is coming in is not to be disturbed.
        athlete.SetAnimation(MetaAthletesAnimationsEnum.QuickTap);
        _game.Step();
        Assert.Equal("CockyEntry", animator.Pose.Clip);

        _game.Until(() => animator.Pose.Clip == "CockyIdle");
        athlete.SetAnimation(MetaAthletesAnimationsEnum.QuickTap);
        _game.Step();
        Assert.StartsWith("CockyTap", animator.Pose.Clip, StringComparison.Ordinal);
    }

    [Fact]
    public void A_result_takes_the_place_of_an_entry()
    {
        var athlete = Create("baller:juno", MetaAthletesAnimationsEnum.Entry);
        var animator = athlete.SceneObject.GetComponent<Animator>()!;
        animator.SetTrigger("Win");
        _game.Step(2);
        Assert.Equal("ImpatientWin", animator.Pose.Clip);
    }

    [Fact]
    public void On_every_screen_they_stand_for_a_while_before_they_do_something() =>
        Assert.All(
            _game.World.Views.Assets.Need<ScreenToAnimationStateCollection>(AthleteUIRendererData.ScreenToAnimationStateName)
                .ScreenToAnimationStateList,
            state => Assert.InRange(state.IdleBreakerDelay, 4f, 10f));

    [Theory]
    [InlineData("baller:marlo")]
    [InlineData("baller:colm")] // Tall: so is the ball, or the foot would hang in the air.
    public void The_foot_rests_on_the_ball(string id)
    {
        var athlete = Create(id, MetaAthletesAnimationsEnum.None);
        _game.Step();
        var ball = athlete.SceneObject.GetComponentInChildren<Prop>()!.Transform;
        var figure = athlete.SceneObject.GetComponentInChildren<Figure>()!;
        var top = ball.Position + new Vector3(0f, PitchLayout.BallRadius * ball.LossyScale.Y, 0f);
        var (toes, ankle) = (figure.Joint("Toes_R"), figure.Joint("Ankle_R"));

        Assert.Equal(PitchLayout.BallRadius * figure.Look.Height, ball.Position.Y, 0.01f);
        Assert.InRange(Vector3.Lerp(toes, ankle, 0.4f).Y - top.Y, 0f, 0.1f);
        Assert.InRange(top.Z, ankle.Z, toes.Z);
    }

    private GBMetaAthlete Create(string id, MetaAthletesAnimationsEnum animation) =>
        _game.Complete(() => _game.Root.Factories.Get<IAthleteFactory>()
            .CreateMetaAthlete(id, new ScreenToAnimationState { AnimationState = animation }));
}
