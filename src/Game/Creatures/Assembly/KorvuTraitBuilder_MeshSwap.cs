namespace Korvu.Game.Creatures.Assembly;

/// <summary>Replaces the mesh of the eyes, or of the body including its fur, ears and tail.</summary>
public sealed class KorvuTraitBuilder_MeshSwap : KorvuTraitBuilderBase
{
    public KorvuRenders ren;
    public Mesh? newMesh;

    public override void Setup()
    {
        foreach (var renderer in builderController.controller.GetKorvuRenderData(ren) ?? [])
            renderer.Mesh = newMesh;
    }
}
