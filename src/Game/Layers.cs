namespace Korvu.Game;

/// <summary>The numbers by which cameras choose what they see.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Seen by the camera of the panels alone.</summary>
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
