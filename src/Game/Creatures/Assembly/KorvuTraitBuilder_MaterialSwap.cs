namespace Korvu.Game.Creatures.Assembly;

public sealed class KorvuTraitBuilder_MaterialSwap : KorvuTraitBuilderBase
{
    public List<KorvuTextureSwap> allKorvuMaterialSwaps = [];

    public override void Setup()
    {
        foreach (var (group, material) in allKorvuMaterialSwaps)
            foreach (var renderer in builderController.controller.GetKorvuRenderData(group) ?? [])
                renderer.Material = material;
    }
}
