namespace Korvu.Game;

/// <summary>The layers by which cameras select what they draw.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Drawn only by the camera for panels.</summary>
    public const int UI = 5;

    /// <summary>Cards in the player's hand.</summary>
    public const int Card = (int)KorvuLayerMasks.Card;

    /// <summary>What covers everything else on the battle screen while it moves.</summary>
    public const int OnTop = 10;

    /// <summary>What the tutorial shows in the arena, above the panels.</summary>
    public const int Lesson = 11;

    /// <summary>Brings an object and all below it to a layer.</summary>
    public static void SetLayer(this SceneObject item, int layer)
    {
        item.Layer = layer;
        foreach (var child in item.Children)
            SetLayer(child, layer);
    }
}
