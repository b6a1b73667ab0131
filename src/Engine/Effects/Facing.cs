namespace Korvu.Engine.Effects;

/// <summary>Which way flat things turn.</summary>
public enum Facing
{
    /// <summary>Towards who looks.</summary>
    Viewer,

    /// <summary>Towards who looks, with the picture's upper edge ahead.</summary>
    Motion,

    /// <summary>Flat on the ground of its object.</summary>
    Ground,
}
