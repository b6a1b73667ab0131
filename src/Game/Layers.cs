namespace Korvu.Game;

/// <summary>The layers by which cameras select what they draw.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;

    /// <summary>KorvuLayerMasks contains layer numbers, not masks.</summary>
    public const int Card = (int)KorvuLayerMasks.Card;

    public const int OnTop = 10;

    public const int Tutorial = 11;

    public static void SetLayerWithChildren(this SceneObject item, int layer)
    {
        item.Layer = layer;
        foreach (var child in item.Children)
            SetLayerWithChildren(child, layer);
    }
}
