namespace Korvu.Game.Creatures;

/// <summary>A light around a creature while it is switched on.</summary>
sealed class Aura : Component
{
    public SceneObject Model = null!;
    public Color Color;

    protected override void OnEnable()
    {
        foreach (var part in Model.AllInChildren<MeshRenderer>(includeInactive: true))
            part.Glow = Color;
    }

    protected override void OnDisable()
    {
        // Another one may have taken its place already.
        foreach (var part in Model.AllInChildren<MeshRenderer>(includeInactive: true))
            if (part.Glow == Color)
                part.Glow = null;
    }
}
