namespace Korvu.Game.Creatures.Assembly;

/// <summary>Gives the fur a shimmer or a glow, by up to three keywords of its shader.</summary>
public sealed class KorvuTraitBuilder_Makeup : KorvuTraitBuilderBase
{
    const int MostKeywords = 3;

    public List<string> allEnabledMaterialProperties = [];

    public override void Setup()
    {
        if (builderController.controller.GetKorvuRenderData(KorvuRenders.Body) is not [{ Material: { } shared } body,
            ..])
            return;
        // Other creatures share the material.
        body.Material = shared.Clone();
        foreach (var keyword in allEnabledMaterialProperties.Take(MostKeywords))
            body.Material.SetKeyword(keyword, true);
    }
}
