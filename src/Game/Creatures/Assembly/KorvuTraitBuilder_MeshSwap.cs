namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// Replaces the mesh of the body or the eyes. A fur with its markings, ears and tail is a single mesh.
/// </summary>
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
