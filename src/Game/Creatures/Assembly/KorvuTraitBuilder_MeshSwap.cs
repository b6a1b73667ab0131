namespace Korvu.Game.Creatures.Assembly;

/// <summary>Replaces the mesh of the Korvu's body or eyes.</summary>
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
