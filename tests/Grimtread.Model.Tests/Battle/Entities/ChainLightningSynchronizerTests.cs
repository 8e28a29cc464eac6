/*
 * Feeds hand-built property sets to the chain lightning synchronizer and checks the bolt it was
 * initialised with. A local Send function numbers its arguments from 0 and uses those numbers as
 * property keys, so argument order is the wire layout being tested.
 */
using Grimtread.Model.Unplaced;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Tests.Battle.Entities;

public sealed class ChainLightningSynchronizerTests
{
    [Fact]
    public void A_bolt_takes_each_replicated_property_and_keeps_the_missing_ones()
    {
        var bolt = new ChainLightningBolt(1, new BulletConfig());
        var synchronizer = new ChainLightningSynchronizer();
        synchronizer.Init(bolt);
        // Keys run from 0 to 15. The casts and suffixes matter because the arguments are boxed as
        // object, which preserves the exact numeric type, such as byte, long or short.
        Send(
            5, (byte)6, new Vector2(1, 2), true, new Vector2(3, 4), new Vector2(5, 6), new Vector2(7, 8), 9, "data", (byte)10, true, true,
            11L, 12L, 13, (short)14);
        Assert.Equal(
            (5, 6, new Vector2(1, 2), true, new Vector2(3, 4), new Vector2(5, 6), new Vector2(7, 8)),
            (bolt.OwnerCharacterId, bolt.OwnerId, bolt.Velocity, bolt.IsAlive, bolt.AimPoint, bolt.StartPosition, bolt.FinishPosition));
        Assert.Equal(("data", 10, true, true), (bolt.UserData, bolt.ShotIndex, bolt.IsTargetPredicted, bolt.IsTargetLocked));
        Assert.Equal((11L, 12L), (bolt.CreationTimestamp, bolt.HitTimestamp));
        Assert.Equal((13, 14), (bolt.TargetCharacterId, bolt.TargetObstacleId));

        // Only key 0 is present here, so the owner character changes to 20 while the other values
        // must survive from the first update.
        Send(20);
        Assert.Equal((20, 6, "data", 14), (bolt.OwnerCharacterId, bolt.OwnerId, bolt.UserData, bolt.TargetObstacleId));

        void Send(params object[] properties)
        {
            var param = new EntityParam();
            foreach (var (key, value) in properties.Index())
                param.SetProperty((byte)key, value);

            synchronizer.UpdateInfo(param, timestamp: 0);
        }
    }
}
