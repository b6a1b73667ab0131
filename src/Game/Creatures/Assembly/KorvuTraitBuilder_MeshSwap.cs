namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// Gives the body or the eyes another shape: a coat with its markings, ears and tail is one piece with the body.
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
