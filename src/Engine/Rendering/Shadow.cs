namespace Korvu.Engine.Rendering;

/// <summary>An object can either cast shadows or receive them.</summary>
public enum Shadow
{
    None,
    Cast,
    Receive,
}
