namespace Korvu.Engine.Modelling;

/// <summary>A piece of a model that becomes a mesh.</summary>
public interface IModelled
{
    Mesh Build(Rig rig);
}
