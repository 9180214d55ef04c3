using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>Makes raylib's materials, which hold their textures behind a pointer.</summary>
internal static unsafe class Materials
{
    public static Material Create(ShaderProgram program, params ReadOnlySpan<Texture2D> textures)
    {
        var material = Raylib.LoadMaterialDefault();
        material.Shader = program.Shader;
        for (var i = 0; i < textures.Length; i++)
        {
            material.Maps[i].Texture = textures[i];
        }

        return material;
    }
}
