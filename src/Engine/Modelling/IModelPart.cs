/*
 * Model joins parts through this method alone, whatever each part is made of.
 */
namespace Korvu.Engine.Modelling;

public interface IModelPart
{
    Mesh Build(Rig rig);
}
