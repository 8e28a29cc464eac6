using Vek.Simulation.World;

namespace Vek.Simulation.Debugging;

/// <summary>Draws a whole game world for debugging.</summary>
public interface IWorldDebugDrawer
{
    GameWorld? GameWorld { set; }
}

/// <summary>Passes the most recently created world to the registered debug drawer.</summary>
public static class WorldDebugDrawer
{
    private static GameWorld? _gameWorld;
    private static IWorldDebugDrawer? _instance;

    public static GameWorld? GameWorld
    {
        set
        {
            _gameWorld = value;
            if (_instance != null)
                _instance.GameWorld = value;
        }
    }

    public static void Register(IWorldDebugDrawer instance)
    {
        _instance = instance;
        instance.GameWorld = _gameWorld;
    }

    public static void Unregister()
    {
        if (_instance != null)
            _instance.GameWorld = null;

        _instance = null;
    }
}
