namespace Korvu.Game;

/// <summary>The layers by which cameras select what they draw.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;

    /// <summary>Cards in the players' hands. KorvuLayerMasks contains layer numbers, despite its name.</summary>
    public const int Card = (int)KorvuLayerMasks.Card;

    /// <summary>Objects that are drawn above the rest of the battle.</summary>
    public const int OnTop = 10;

    /// <summary>The tutorial's arrows.</summary>
    public const int Tutorial = 11;

    public static void SetLayerWithChildren(this SceneObject item, int layer)
    {
        item.Layer = layer;
        foreach (var child in item.Children)
            SetLayerWithChildren(child, layer);
    }
}
