using System.Numerics;
using Raylib_cs;
using Scene.Rendering;
using Sixaside.Graphics;

namespace Sixaside.Stadium;

/// <summary>Builds what stands around the pitch: boards, goal frames, a crowd, houses with lit windows, lamps.</summary>
internal sealed class Surroundings
{
    private const float BoardX = PitchLayout.HalfLength + Field.BoardDistance;
    private const float BoardZ = PitchLayout.HalfWidth + Field.BoardDistance;
    private const float NearBoardZ = PitchLayout.HalfWidth + 3.2f;
    private const int Blocks = 6;
    private const float BlockWidth = ((PitchLayout.HalfLength * 2f) + 4f) / Blocks;
    private const int Rows = 5;
    private const float NearLight = 0.42f;

    private static readonly Color Coral = new(255, 84, 112, 255);
    private static readonly Color Amber = new(255, 178, 56, 255);
    private static readonly Color Teal = new(52, 200, 190, 255);
    private static readonly Color Violet = new(120, 92, 240, 255);
    private static readonly Color Pale = new(250, 250, 255, 255);
    private static readonly Color[] Shirts = [Coral, Amber, Teal, Violet, Pale, new(60, 140, 250, 255)];
    private static readonly (Color Ground, Color Mark)[] Boards = [(Coral, Amber), (Amber, Coral), (Teal, Pale), (Violet, Teal)];
    private static readonly Color[] Skins =
        [new(110, 70, 50, 255), new(160, 105, 75, 255), new(214, 160, 120, 255), new(240, 200, 165, 255)];
    private static readonly Color[] Walls = [new(74, 54, 134, 255), new(58, 48, 118, 255), new(92, 56, 128, 255), new(50, 62, 130, 255)];
    private static readonly Color Roof = new(24, 18, 52, 255);

    // Always the same street, whoever plays.
    private readonly Random _random = new(11);
    private readonly MeshBuilder _lamps = new();
    private MeshBuilder _solid = new();

    public Surroundings()
    {
        // Ground beyond the apron, so that no edge shows.
        _solid.Flat(
            new(-90f, -0.06f, 60f),
            new(90f, -0.06f, 60f),
            new(90f, -0.06f, -70f),
            new(-90f, -0.06f, -70f),
            new Color(44, 34, 84, 255));
        BuildBoards();
        BuildGoals();
        Cut();
        for (var block = 0; block < Blocks; block++)
        {
            BuildStand(-PitchLayout.HalfLength - 2f + (block * BlockWidth), BlockWidth, -BoardZ);
            Cut();
        }

        foreach (var side in (int[])[-1, 1])
        {
            // The same stand, turned to look along the pitch.
            _solid.Place = Matrix4x4.CreateRotationY(-side * MathF.PI / 2f);
            BuildStand(-BoardZ, BoardZ * 2f, -BoardX - 0.5f);
            Cut();
        }

        for (var block = 0; block < Blocks; block++)
        {
            // And once more with its back to the viewer, in the shade.
            _solid.Place = Matrix4x4.CreateRotationY(MathF.PI);
            _solid.Light = NearLight;
            BuildStand(-PitchLayout.HalfLength - 2f + (block * BlockWidth), BlockWidth, -NearBoardZ);
            Cut();
        }

        BuildHouses(-62f, 62f, -BoardZ - 10f);
        Cut();
        foreach (var side in (int[])[-1, 1])
        {
            _solid.Place = Matrix4x4.CreateRotationY(-side * MathF.PI / 2f);
            BuildHouses(-22f, 30f, -BoardX - 10f);
            Cut();
        }

        BuildLights();
        Cut();
        Lamps = _lamps.Build();
    }

    /// <summary>In slices, so that what is out of view costs nothing.</summary>
    public List<(Mesh Mesh, BoundingBox Box)> Slices { get; } = [];

    public Mesh Lamps { get; }

    /// <summary>The lamps of the chain over the stand.</summary>
    public static IEnumerable<Vector3> Chain => Enumerable.Range(0, 27).Select(i =>
    {
        var share = i / 26f;
        return new Vector3(i - 13f, 9.4f - (9f * share * (1f - share)), -PitchLayout.HalfWidth - 8.1f);
    });

    public static IEnumerable<Vector3> Floodlights =>
        [new(-13f, 11.6f, -PitchLayout.HalfWidth - 8f), new(13f, 11.6f, -PitchLayout.HalfWidth - 8f)];

    private void Cut()
    {
        var mesh = _solid.Build();
        Slices.Add((mesh, Raylib.GetMeshBoundingBox(mesh)));
        _solid = new MeshBuilder();
    }

    private void BuildBoards()
    {
        const float mouth = PitchLayout.GoalHalfWidth + 0.2f;
        BuildBoard(new(-BoardX, 0f, -BoardZ), new(BoardX, 0f, -BoardZ));

        // The end boards leave the goal mouth open.
        BuildBoard(new(-BoardX, 0f, BoardZ), new(-BoardX, 0f, mouth));
        BuildBoard(new(-BoardX, 0f, -mouth), new(-BoardX, 0f, -BoardZ));
        BuildBoard(new(BoardX, 0f, -BoardZ), new(BoardX, 0f, -mouth));
        BuildBoard(new(BoardX, 0f, mouth), new(BoardX, 0f, BoardZ));

        // Between pitch and viewer, so far out that it hides no line, and in the shade: what matters there is the interface.
        _solid.Light = NearLight;
        BuildBoard(new(-BoardX - 4f, 0f, NearBoardZ), new(BoardX + 4f, 0f, NearBoardZ));
        _solid.Light = 1f;
    }

    // Blocks of colour with three chevrons each, and a bright lip on top.
    private void BuildBoard(Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        var along = (to - from) / length;
        var count = (int)MathF.Round(length / 3.5f);
        var width = length / count;
        var up = Vector3.UnitY * Field.BoardHeight;
        var front = Vector3.Cross(along, up) * 0.03f;
        for (var i = 0; i < count; i++)
        {
            var (ground, mark) = Boards[((i * 5) + (int)length) % Boards.Length];
            var left = from + (along * width * i);
            var right = left + (along * width);
            _solid.Flat(left, right, right + up, left + up, ground.Lit(0.92f));
            for (var j = 0; j < 3; j++)
            {
                var chevron = left + (along * (width * (0.22f + (0.24f * j)))) + front;
                var (stroke, tip) = (along * 0.28f, along * 0.56f);
                var (low, middle, high) = (up * 0.15f, up * 0.5f, up * 0.85f);
                _solid.Flat(chevron + low, chevron + stroke + low, chevron + tip + middle, chevron + stroke + middle, mark.Lit(0.95f));
                _solid.Flat(chevron + stroke + middle, chevron + tip + middle, chevron + stroke + high, chevron + high, mark.Lit(0.95f));
            }
        }

        var back = Vector3.Cross(up, along) * -0.16f;
        _solid.Flat(from + up, to + up, to + up + back, from + up + back, new Color(255, 250, 225, 255));
    }

    private void BuildGoals()
    {
        const float post = 0.09f;
        const float stay = 0.05f;
        foreach (var side in (int[])[-1, 1])
        {
            var line = side * PitchLayout.HalfLength;
            var (roof, foot) = (line + (side * PitchLayout.GoalDepthAtTop), line + (side * PitchLayout.GoalDepth));
            var (barStart, barEnd) = (-PitchLayout.GoalHalfWidth - post, PitchLayout.GoalHalfWidth + post);
            _solid.Beam(new(line, PitchLayout.GoalHeight, barStart), new(line, PitchLayout.GoalHeight, barEnd), post, Color.White);
            foreach (var z in (float[])[-PitchLayout.GoalHalfWidth, PitchLayout.GoalHalfWidth])
            {
                _solid.Beam(new(line, 0f, z), new(line, PitchLayout.GoalHeight, z), post, Color.White);
                _solid.Beam(new(line, PitchLayout.GoalHeight, z), new(roof, PitchLayout.GoalHeight, z), stay, Color.White);
                _solid.Beam(new(roof, PitchLayout.GoalHeight, z), new(foot, 0f, z), stay, Color.White);
            }
        }
    }

    private void BuildStand(float left, float width, float front)
    {
        for (var row = 0; row < Rows; row++)
        {
            var (floor, z) = (0.25f + (row * 0.55f), front - 1.5f - (row * 1.1f));
            _solid.Box(new(left, 0f, z - 0.6f), new(left + width, floor, z + 0.5f), new Color(70, 56, 120, 255));
            for (var x = left + 0.3f; x < left + width - 0.2f; x += 0.78f + (_random.NextSingle() * 0.35f))
            {
                if (_random.NextSingle() >= 0.10f)
                {
                    BuildSpectator(new(x, floor, z));
                }
            }
        }
    }

    private void BuildSpectator(Vector3 feet)
    {
        _solid.Mark = 0.05f + (_random.NextSingle() * 0.9f);

        // Duller than the players, so that the eye stays on the pitch.
        var shirt = Shirts[_random.Next(Shirts.Length)].Lit(new Vector3(0.72f, 0.66f, 0.85f));
        var skin = Skins[_random.Next(Skins.Length)];
        _solid.Box(feet + new Vector3(-0.24f, 0f, -0.15f), feet + new Vector3(0.24f, 0.72f, 0.15f), shirt);
        _solid.Ball(feet + new Vector3(0f, 0.92f, 0f), new(0.19f, 0.23f, 0.19f), skin);
        _solid.Ball(feet + new Vector3(0f, 1.02f, -0.03f), new(0.20f, 0.17f, 0.20f), _random.Next(3) == 0 ? shirt : Roof, 6, 3);
        if (_random.Next(3) == 0)
        {
            foreach (var side in (int[])[-1, 1])
            {
                var arm = feet + new Vector3(side * 0.30f, 0f, 0f);
                _solid.Box(arm + new Vector3(-0.06f, 0.45f, -0.05f), arm + new Vector3(0.06f, 1.25f, 0.07f), skin);
            }
        }

        _solid.Mark = 0f;
    }

    private void BuildHouses(float from, float to, float nearest)
    {
        for (var x = from; x < to;)
        {
            var (width, height) = (6f + (_random.NextSingle() * 6f), 8f + (_random.NextSingle() * 11f));
            var front = nearest - (_random.NextSingle() * 3f);
            _solid.Box(new(x, 0f, front - 6f), new(x + width, height, front), Walls[_random.Next(Walls.Length)].Lit(0.9f));
            _solid.Box(new(x - 0.15f, height, front - 6f), new(x + width + 0.15f, height + 0.4f, front + 0.2f), Roof);
            for (var y = 3.4f; y < height - 1.6f; y += 2.2f)
            {
                for (var left = x + 0.9f; left < x + width - 1.2f; left += 1.7f)
                {
                    var (low, high) = (new Vector3(left, y, front + 0.02f), new Vector3(left + 0.95f, y + 1.25f, front + 0.02f));
                    _solid.Flat(low, new(high.X, low.Y, low.Z), high, new(low.X, high.Y, low.Z), Window());
                }
            }

            x += width + 0.3f;
        }
    }

    // An alpha just below full marks light that the night air does not dim.
    private Color Window() => _random.Next(100) switch
    {
        < 45 => new Color(236, 172, 96, 250),
        < 53 => new Color(110, 190, 236, 250),
        _ => new Color(44, 36, 92, 255),
    };

    private void BuildLights()
    {
        foreach (var light in Floodlights)
        {
            var head = new Vector3(light.X, 11f, -BoardZ - 7.6f);
            _solid.Beam(head with { Y = 0f }, head, 0.16f, new Color(40, 34, 76, 255));
            _solid.Box(head + new Vector3(-1.5f, -0.2f, -0.2f), head + new Vector3(1.5f, 1.3f, 0.1f), Roof);
            for (var i = 0; i < 8; i++)
            {
                var place = head + new Vector3(-1.08f + (i % 4 * 0.72f), 0.2f + (i / 4 * 0.65f), 0.14f);
                _lamps.Ball(place, new(0.27f, 0.27f, 0.06f), new Color(255, 250, 220, 255), 8);
            }
        }

        var index = 0;
        foreach (var place in Chain)
        {
            _lamps.Ball(place, new(0.15f, 0.19f, 0.15f), Boards[index++ % Boards.Length].Ground);
        }
    }
}
