namespace Korvu.Game.Creatures.Assembly;

/// <summary>Gives whole groups of surfaces another material.</summary>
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
