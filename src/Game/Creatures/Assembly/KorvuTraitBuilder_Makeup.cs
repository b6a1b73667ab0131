namespace Korvu.Game.Creatures.Assembly;

/// <summary>Makes the fur of a Korvu shimmer or glow.</summary>
public sealed class KorvuTraitBuilder_Makeup : KorvuTraitBuilderBase
{
    const int MaxShaderKeywordCount = 3;

    public List<string> allEnabledMaterialProperties = [];

    public override void Setup()
    {
        var bodyRenderers = builderController.controller.GetKorvuRenderData(KorvuRenders.Body);
        if (bodyRenderers is not [{ Material: { } sharedMaterial } body, ..])
            return;
        // Other Korvu use the same material, so only a copy may change.
        body.Material = sharedMaterial.Clone();
        foreach (var shaderKeyword in allEnabledMaterialProperties.Take(MaxShaderKeywordCount))
            body.Material.SetKeyword(shaderKeyword, true);
    }
}
