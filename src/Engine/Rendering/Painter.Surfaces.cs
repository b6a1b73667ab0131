/*
 * Draws single meshes for the rest of the painter. A surface takes its blending and culling from
 * its material, while DrawWithOtherShader changes only the program and leaves that state to its
 * caller. Both paths call Begin, then set their own values, then SetPose, then draw the mesh;
 * Begin comes first because it puts the program in use. The values of the view come from fields
 * that BeginView and its callers filled earlier.
 */
using Raylib_cs;

namespace Korvu.Engine.Rendering;

public sealed partial class Painter
{
    public void Draw(Mesh mesh, Material material, in Matrix4x4 pose) =>
        Draw(mesh, material, material.GetProgram(isSkinned: false), pose, []);

    /// <summary>
    /// Sets neither blending, culling nor depth state, so callers such as DrawOutlines must do so
    /// first. The renderer must have a material, even though another shader draws it.
    /// </summary>
    internal void DrawWithOtherShader(MeshRenderer renderer, Shader shader, string keywords, string skinnedKeywords,
        bool isForShadowMap, Color? glowColor = null)
    {
        var material = renderer.Material!;
        var boneRows = renderer.BoneMatrixRows;
        var program = shader.GetProgram(boneRows.IsEmpty ? keywords : skinnedKeywords);
        Begin(program);
        program.Set("_OpacityPercent", 1f);
        program.Set("_OutlineColor", (Vector4)(glowColor ?? material.OutlineColor));
        program.Set("_OutlineWidth",
            material.OutlineWidth * renderer.Scale * (glowColor is null ? 1 : MeshRenderer.GlowToOutlineWidthRatio));
        SetPose(program, renderer.Object.WorldMatrix, boneRows);
        if (isForShadowMap)
            renderer.MeshToDraw.DrawForShadow();
        else
            renderer.MeshToDraw.Draw();
    }

    internal void Draw(MeshRenderer renderer)
    {
        var boneRows = renderer.BoneMatrixRows;
        var material = renderer.Material!;
        var program = material.GetProgram(isSkinned: !boneRows.IsEmpty);
        Draw(renderer.MeshToDraw, material, program, renderer.Object.WorldMatrix, boneRows);
    }

    void Draw(Mesh mesh, Material material, ShaderProgram program, in Matrix4x4 worldMatrix,
        ReadOnlySpan<Vector4> boneRows)
    {
        SetBlend(material.Blend);
        if (material.IsTwoSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
        // Flipping a view vertically reverses the winding of its triangles, so the culled side
        // must be swapped too.
        Rlgl.SetCullFace(isViewFlipped ? CullClockwise : CullCounterClockwise);
        Begin(program);
        material.Apply(program, whiteTexture.GetTextureId());
        SetPose(program, worldMatrix, boneRows);
        mesh.Draw();
    }

    void Begin(ShaderProgram program)
    {
        program.Use();
        // Values of the view are sent once per program and view. A changed field reaches a program
        // that was already used only after viewVersion has been raised.
        if (program.AppliedViewVersion == viewVersion)
            return;
        program.AppliedViewVersion = viewVersion;
        program.Set("_ViewProjection", viewProjection);
        // Without shadows, the program gets an identity matrix, a white shadow colour and the
        // white texture.
        program.Set("_ShadowProjection",
            lighting.ShadowAreaRadius > 0 ? ShadowMap.GetViewProjection(lighting) : Matrix4x4.Identity);
        program.Set("_Eye", cameraPosition);
        program.Set("_TowardsLight", lighting.TowardsLight);
        program.Set("_ShadeColor", ToVector3(lighting.ShadeColor));
        program.Set("_RimColor", ToVector3(lighting.RimColor));
        program.Set("_ShadowColor", lighting.ShadowAreaRadius > 0 ? ToVector3(lighting.ShadowColor) : Vector3.One);
        // Wrapping keeps the float precise: 3605 seconds become 5.
        program.Set("_Time", (float)(clock.Now % 3600));
        program.Set("_PixelSize", pixelSize);
        Rlgl.ActiveTextureSlot(Material.WhiteTextureSlot);
        Rlgl.EnableTexture(whiteTexture.GetTextureId());
        program.SetTextureSlot("_ShadowMap", Material.ShadowMapSlot);
        Rlgl.ActiveTextureSlot(Material.ShadowMapSlot);
        var shadowTexture = lighting.ShadowAreaRadius > 0 ? shadowMap.Texture : whiteTexture;
        Rlgl.EnableTexture(shadowTexture.GetTextureId());

        static Vector3 ToVector3(Color color) => new(color.R, color.G, color.B);
    }

    static void SetPose(ShaderProgram program, in Matrix4x4 worldMatrix, ReadOnlySpan<Vector4> boneRows)
    {
        // A skinned mesh gets no world matrix here, only its bone rows.
        if (boneRows.IsEmpty)
            ShaderProgram.Set(program.World, worldMatrix);
        else
            program.SetBones(boneRows);
    }

    static void SetBlend(SurfaceBlend blend)
    {
        if (blend == SurfaceBlend.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        // This blend mode expects colours that are already multiplied by their alpha.
        Rlgl.SetBlendMode(blend == SurfaceBlend.Additive ? BlendMode.AddColors : BlendMode.AlphaPremultiply);
    }
}
