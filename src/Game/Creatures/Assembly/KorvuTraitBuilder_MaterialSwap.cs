/*
 * Replaces the materials of whole mesh groups; KorvuBuilderController.CleanUp restores the saved
 * ones, so no CleanUp is needed here.
 */
namespace Korvu.Game.Creatures.Assembly;

public sealed class KorvuTraitBuilder_MaterialSwap : KorvuTraitBuilderBase
{
    public List<KorvuTextureSwap> allKorvuMaterialSwaps = [];

    public override void Setup()
    {
        foreach (var (meshGroup, material) in allKorvuMaterialSwaps)
            foreach (var renderer in builderController.controller.GetKorvuRenderData(meshGroup) ?? [])
                renderer.Material = material;
    }
}
