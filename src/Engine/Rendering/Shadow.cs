namespace Korvu.Engine.Rendering;

/// <summary>A thing either throws shadows or takes them: the ground takes what stands on it throws.</summary>
public enum Shadow
{
    None,
    Cast,
    Receive,
}
