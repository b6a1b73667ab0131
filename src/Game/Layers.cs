namespace Korvu.Game;

/// <summary>The layers by which cameras select what they draw.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Menus and other panels, which have their own camera.</summary>
    public const int UI = 5;

    /// <summary>Cards in the player's hand.</summary>
    public const int Card = (int)KorvuLayerMasks.Card;

    /// <summary>Objects that are drawn above the rest of the battle screen while they move.</summary>
    public const int OnTop = 10;

    /// <summary>The tutorial's arrows, which are drawn above the panels.</summary>
    public const int Tutorial = 11;

    /// <summary>Moves an object and all its children to a layer.</summary>
    public static void SetLayer(this SceneObject item, int layer)
    {
        item.Layer = layer;
        foreach (var child in item.Children)
            SetLayer(child, layer);
    }
}
