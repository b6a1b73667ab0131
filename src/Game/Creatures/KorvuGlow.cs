namespace Korvu.Game.Creatures;

/// <summary>Makes a Korvu glow while the component is enabled.</summary>
sealed class KorvuGlow : Component
{
    public SceneObject GlowingObject = null!;
    public Color Color;

    protected override void OnEnable()
    {
        foreach (var renderer in GlowingObject.GetAllInChildren<MeshRenderer>(includeInactive: true))
            renderer.GlowColor = Color;
    }

    protected override void OnDisable()
    {
        foreach (var renderer in GlowingObject.GetAllInChildren<MeshRenderer>(includeInactive: true))
            // A different colour belongs to another KorvuGlow, which is still enabled.
            if (renderer.GlowColor == Color)
                renderer.GlowColor = null;
    }
}
