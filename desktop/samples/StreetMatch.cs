using System.Numerics;
using System.Reflection;
using Scene;
using Scene.Animation;
using Scene.Assets;
using Scene.Audio;
using Scene.Objects;
using Scene.Rendering;

namespace Sixaside.Samples;

/// <summary>A kick-about without rules: twelve moving athletes, a ball and all marks. For looking at the picture and measuring it.</summary>
internal static class StreetMatch
{
    private const string Moves = """
        <animator name="athlete">
          <state name="Idle" clip="Idle"/>
          <state name="Run" clip="Run" followsGround="true"/>
          <state name="Sprint" clip="Sprint" followsGround="true"/>
          <state name="Pass" clip="Pass"/>
        </animator>
        """;

    private static readonly string[] Panels = ["GBMatchScore", "GBMatchTimerModule", "GBMatchInput", "InGameSettingsMenu"];

    public static void Create(World world)
    {
        // The panels name behaviours of the client, which nobody may have asked for yet.
        Assembly.Load("Client");
        var camera = world.Create("camera").AddComponent<Camera>();
        var stadium = world.Create("stadium").AddComponent<Prop>();
        stadium.Model = "stadium";
        var ballObject = world.Create("ball");
        var ball = ballObject.AddComponent<KickedBall>();
        ballObject.AddComponent<Prop>().Model = "ball";
        ballObject.AddComponent<Trail>().Color = Color.Parse("#FFF6E2").WithAlpha(0.55f);

        var clips = SampleAthletes.ReadClips();
        var definition = new AnimatorReader(clips).Read("street match", Moves);
        for (var i = 0; i < 12; i++)
        {
            var athlete = world.Create($"athlete {i}");
            var animator = athlete.AddComponent<Animator>();
            (animator.Clips, animator.Definition) = (clips, definition);
            athlete.AddComponent<Figure>().Look = SampleAthletes.Look(i);
            var runner = new Runner(ball, i);
            athlete.Add(runner);
            ball.Runners.Add(runner);
        }

        camera.SceneObject.Add(new BallFollower(ball));
        foreach (var panel in Panels)
        {
            world.Views.Create(panel);
        }

        world.Audio.Sounds = new Dictionary<string, SoundInfo> { ["crowd"] = new("crowd", 12f, Loops: true), ["cheer"] = new("cheer", 3.6f), ["kick"] = new("kick", 0.3f, PitchSpread: 0.05f) };
        world.Audio.Play("crowd")?.FadeIn(1f);
    }

    /// <summary>Lies at somebody's feet, and is passed on every second or so.</summary>
    private sealed class KickedBall : Component
    {
        private const float PassSpeed = 14f;
        private const float ShotSpeed = 22f;
        private const float BallRadius = 0.18f;

        private readonly Random _random = new(5);
        private float _holdLeft = 1f;
        private float? _flight;
        private Vector3 _shotAt;
        private int _kicks;

        private Effect _sparks = null!;
        private Effect _confetti = null!;

        public List<Runner> Runners { get; } = [];

        public Runner? Holder { get; private set; }

        public Runner? Receiver { get; private set; }

        protected override void Awake()
        {
            _sparks = Play("sparks");
            _confetti = Play("confetti");
        }

        private Effect Play(string name)
        {
            var effect = SceneObject.CreateChild(name).AddComponent<Effect>();
            effect.Definition = AssetStore.Shared.Need<EffectDefinition>(name);
            return effect;
        }

        protected override void Update()
        {
            Holder ??= _flight is null ? Runners[2] : null;
            if (Holder is not null)
            {
                Transform.Position = Holder.BallPlace with { Y = BallRadius };
                _holdLeft -= World.Time.DeltaTime;
                if (_holdLeft <= 0f)
                {
                    Kick(Holder);
                }

                return;
            }

            var goal = Receiver is null ? _shotAt : Receiver.BallPlace with { Y = BallRadius };
            var way = goal - Transform.Position;
            var reach = _flight!.Value * World.Time.DeltaTime;
            if (way.Length() > reach)
            {
                Transform.Position += Vector3.Normalize(way) * reach;
                return;
            }

            if (Receiver is null)
            {
                _confetti.Play();
                World.Audio.Play("cheer");
            }

            (Holder, Receiver, _flight, _holdLeft) = (Receiver, null, null, 0.8f + _random.NextSingle());
        }

        // Every eighth time at the goal, so that nets and crowd have something to do.
        private void Kick(Runner from)
        {
            var isShot = ++_kicks % 8 == 0;
            Receiver = isShot ? null : Runners[_random.Next(1, 6) + (from.IsHome ? 0 : 6)];
            var side = from.IsHome ? 1f : -1f;
            _shotAt = new Vector3(side * (PitchLayout.HalfLength + 1.2f), 0.9f, (_random.NextSingle() - 0.5f) * 5f);
            _flight = isShot ? ShotSpeed : PassSpeed;
            from.Pass();
            _sparks.Play();
            Holder = null;
            World.Audio.Play("kick");
        }
    }

    /// <summary>Runs from place to place around the ball.</summary>
    private sealed class Runner(KickedBall ball, int index) : Component
    {
        private const float RunSpeed = 4.2f;
        private const float SprintSpeed = 6.5f;

        private readonly Random _random = new(index);
        private Vector3 _goal;
        private float _speed;
        private float _passLeft;
        private GroundMark _ring = null!;
        private Effect _dust = null!;
        private GroundMark _arrow = null!;

        public bool IsHome => index < 6;

        public Vector3 BallPlace => Transform.Position + (Transform.Forward * 0.5f);

        public void Pass()
        {
            _passLeft = 0.35f;
            SceneObject.GetComponent<Animator>()!.Play("Pass");
        }

        protected override void Awake()
        {
            Transform.Position = new Vector3(((index % 6) - 2.5f) * 4f, 0f, IsHome ? 3f : -3f);
            _ring = SceneObject.AddComponent<GroundMark>();
            _dust = SceneObject.AddComponent<Effect>();
            _dust.Definition = AssetStore.Shared.Need<EffectDefinition>("dust");
            _arrow = SceneObject.AddComponent<GroundMark>();
            (_arrow.Shape, _arrow.Color) = (GroundMarkShape.Arrow, Color.Parse("#3CF0C4"));
        }

        protected override void Update()
        {
            var animator = SceneObject.GetComponent<Animator>()!;
            _ring.IsEnabled = ball.Holder == this || ball.Receiver == this;
            _ring.Shape = ball.Holder == this ? GroundMarkShape.Ring : GroundMarkShape.DashedRing;
            _ring.Color = Color.Parse(ball.Holder == this ? "#3CF0C4" : "#FFF6E2");
            _arrow.IsEnabled = ball.Holder == this;
            SceneObject.GetComponent<Figure>()!.LookAt = ball.Transform.Position;
            _passLeft -= World.Time.DeltaTime;
            if (_passLeft > 0f)
            {
                return;
            }

            if (Vector3.Distance(_goal, Transform.Position) < 0.5f || _speed == 0f)
            {
                ChooseGoal();
            }

            var move = _speed > RunSpeed ? "Sprint" : "Run";
            if (!animator.IsIn(move))
            {
                animator.Play(move);
            }

            Transform.Rotation = Turn.RotateTowards(Transform.Rotation, Turn.Towards(_goal - Transform.Position), 360f * World.Time.DeltaTime);
            Transform.Position += Transform.Forward * (_speed * World.Time.DeltaTime);
        }

        private void ChooseGoal()
        {
            var isKeeper = index % 6 == 0;
            var aside = _random.NextSingle() - 0.5f;
            _goal = isKeeper
                ? new Vector3(IsHome ? -26f : 26f, 0f, aside * 4f)
                : new Vector3(Math.Clamp(ball.Transform.Position.X + ((_random.NextSingle() - 0.5f) * 22f), -24f, 24f), 0f, aside * 22f);
            _speed = _random.Next(3) == 0 ? SprintSpeed : RunSpeed;
            _dust.Play();
        }
    }

    /// <summary>Glides after the ball and stops short of the pitch's edges.</summary>
    private sealed class BallFollower(KickedBall ball) : Component
    {
        private const float Distance = 41f;

        private Vector3 _focus;

        protected override void LateUpdate()
        {
            var goal = Vector3.Clamp(ball.Transform.Position with { Y = 0f }, new(-17f, 0f, -4f), new(17f, 0f, 3f));
            _focus = Vector3.Lerp(_focus, goal, 4f * World.Time.DeltaTime);
            Transform.Rotation = Turn.Euler(35f, 0f, 0f);
            Transform.Position = _focus - (Transform.Forward * Distance);
        }
    }
}
