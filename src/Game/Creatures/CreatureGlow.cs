namespace Korvu.Game.Creatures;

/// <summary>A glow around a creature while the component is enabled.</summary>
sealed class CreatureGlow : Component
{
    public SceneObject Model = null!;
    public Color Color;

    protected override void OnEnable()
    {
        foreach (var part in Model.GetAllInChildren<MeshRenderer>(includeInactive: true))
            part.Glow = Color;
    }

    protected override void OnDisable()
    {
        // Another glow may have replaced this one.
        foreach (var part in Model.GetAllInChildren<MeshRenderer>(includeInactive: true))
            if (part.Glow == Color)
                part.Glow = null;
    }
}
