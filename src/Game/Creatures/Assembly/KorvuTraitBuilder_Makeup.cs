namespace Korvu.Game.Creatures.Assembly;

/// <summary>Makes the fur shimmer or glow by enabling up to three keywords of its shader.</summary>
public sealed class KorvuTraitBuilder_Makeup : KorvuTraitBuilderBase
{
    const int MaxKeywords = 3;

    public List<string> allEnabledMaterialProperties = [];

    public override void Setup()
    {
        var bodies = builderController.controller.GetKorvuRenderData(KorvuRenders.Body);
        if (bodies is not [{ Material: { } sharedMaterial } body, ..])
            return;
        // Other creatures use the same material, so it has to be copied.
        body.Material = sharedMaterial.Clone();
        foreach (var keyword in allEnabledMaterialProperties.Take(MaxKeywords))
            body.Material.SetKeyword(keyword, true);
    }
}
