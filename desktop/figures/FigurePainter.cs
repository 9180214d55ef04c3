using System.Numerics;
using Raylib_cs;
using Scene.Rendering;
using Sixaside.Graphics;

namespace Sixaside.Figures;

/// <summary>Draws figures: skinned on the graphics card, tinted by region, in soft toon light with an ink outline.</summary>
internal sealed unsafe class FigurePainter
{
    private const string NearBody = "body";
    private const string FarBody = "body_far";
    private const string ShadowBody = "shadow";
    private const float BuildReach = 0.012f;

    private readonly ShirtNumbers _numbers;
    private readonly ShaderProgram _paint = new("figure.vert", "figure.frag");
    private readonly ShaderProgram _outline = new("outline.vert", "plain.frag");
    private readonly ShaderProgram _shadow = new("shadow.vert", "plain.frag");
    private Material _material = Raylib.LoadMaterialDefault();

    public FigurePainter(FigureModel model, Font numberFont)
    {
        Model = model;
        _numbers = new ShirtNumbers(numberFont);
        _outline.Set("ink", Palette.Ink.ToVector4());
        _shadow.Set("ink", Vector4.UnitW);
    }

    public FigureModel Model { get; }

    /// <summary>For all figures that follow: where they are seen from, and how large the picture is.</summary>
    /// <param name="lineWidth">Of the outline, in pixels.</param>
    public void Begin(Vector3 eye, int width, int height, float lineWidth)
    {
        _paint.Set("eye", eye);
        _outline.Set("line", new Vector3(2f / width, 2f / height, lineWidth));
    }

    /// <param name="isNear">Close-ups take the fine mesh, matches the light one.</param>
    /// <param name="flash">A colour laid over the figure, by its alpha.</param>
    public void Draw(FigurePose pose, FigureLook look, bool isNear, bool hasOutline, Vector4 flash)
    {
        var body = isNear ? NearBody : FarBody;
        _material.Shader = _paint.Shader;
        _material.Maps[0].Texture = _numbers.Of(look.Number);
        _paint.Set("palette", [
            look.Skin.ToVector3(), look.HairColor.ToVector3(), look.Shirt.ToVector3(), look.Shorts.ToVector3(), look.Socks.ToVector3(),
            look.Shoes.ToVector3(), look.Trim.ToVector3(), new(0.96f, 0.96f, 1f), new(0.10f, 0.08f, 0.16f),
            (look.Hands.A > 0f ? look.Hands : look.Skin).ToVector3(),
            look.Skin.ToVector3() * new Vector3(0.62f, 0.40f, 0.42f), Vector3.One]);
        _paint.Set("trim", look.Trim.ToVector3());
        _paint.Set("flash", flash);
        _paint.Set("pattern", (int)look.Pattern);
        DrawMeshes(pose, look, _paint, body);

        if (!hasOutline)
        {
            return;
        }

        // The back faces alone, pushed outwards: an ink hull around the figure.
        _material.Shader = _outline.Shader;
        Rlgl.SetCullFace(0);
        DrawMeshes(pose, look, _outline, body);
        Rlgl.SetCullFace(1);
    }

    /// <summary>Draws into the ground's shadow map, which must be the current target.</summary>
    /// <param name="area">Centre and half size of the ground that the map covers.</param>
    public void DrawShadow(FigurePose pose, FigureLook look, Vector3 light, Vector4 area)
    {
        _material.Shader = _shadow.Shader;
        _shadow.Set("light", light);
        _shadow.Set("area", area);
        _shadow.Set("build", look.Build * BuildReach);
        DrawMesh(pose, ShadowBody, Matrix4x4.Transpose(pose.World));
    }

    private void DrawMeshes(FigurePose pose, FigureLook look, ShaderProgram shader, string body)
    {
        shader.Set("build", look.Build * BuildReach);
        var world = Matrix4x4.Transpose(pose.World);
        DrawMesh(pose, body, world);
        if (Model.HasMesh(look.Hair))
        {
            DrawMesh(pose, look.Hair, world);
        }
    }

    private void DrawMesh(FigurePose pose, string name, Matrix4x4 world)
    {
        // A model has room for one pose: each athlete writes its own there just before it is drawn.
        var mesh = Model.Mesh(name);
        pose.Skin.CopyTo(new Span<Matrix4x4>(mesh.BoneMatrices, mesh.BoneCount));
        Raylib.DrawMesh(mesh, _material, world);
    }
}
