/*
 * Common base of destroy conditions, which cannot be instantiated itself.
 */
namespace Varnkit;

public abstract class DestroyCardCondition;
