namespace Vek.Core.Identifiers;

/// <summary>Allocates IDs from a range in round-robin order, so a released ID is reused only after the counter wraps around.</summary>
public static class IdGenerator
{
    public abstract class Base
    {
        private const string RangeIsOccupied = "This id range is already occupied";

        private readonly int _minId;
        private readonly int _maxId;
        private int _currentId;

        /// <param name="toId">Exclusive upper bound of the range.</param>
        protected Base(int fromId, int toId)
        {
            _minId = fromId;
            _maxId = toId - 1;
            _currentId = _maxId;
        }

        public int AcquireIntId() => _currentId = TakeNextAfter(_currentId, _minId, _maxId, "All ids are already occupied");

        /// <summary>Acquires a specific ID without moving the round-robin position. Throws if it is in use.</summary>
        public int AcquireIntId(int id)
        {
            if (IsOccupied(id))
                throw new ArgumentException("This id (" + id + ") is already occupied ");

            MakeOccupied(id);
            return id;
        }

        /// <summary>
        /// Acquires the lowest free ID from <paramref name="fromId"/> (inclusive) to <paramref name="toId"/> (exclusive).
        /// </summary>
        public int AcquireIntId(int fromId, int toId) => TakeNextAfter(toId - 1, fromId, toId - 1, RangeIsOccupied);

        /// <summary>Acquires the next free ID after <paramref name="previousId"/> within a subrange, wrapping around.</summary>
        public int AcquireIntId(int fromId, int toId, int previousId) => TakeNextAfter(previousId, fromId, toId - 1, RangeIsOccupied);

        public void ReleaseId(int id) => MakeFree(id);

        protected abstract void MakeOccupied(int id);

        protected abstract void MakeFree(int id);

        protected abstract bool IsOccupied(int id);

        private int TakeNextAfter(int previousId, int minId, int maxId, string errorMessage)
        {
            var id = previousId;
            for (var left = (long)maxId - minId + 1; left > 0; left--)
            {
                id = id >= maxId || id < minId ? minId : id + 1;
                if (IsOccupied(id))
                    continue;

                MakeOccupied(id);
                return id;
            }

            throw new ArgumentException(errorMessage);
        }
    }

    /// <summary>ID generator for small ranges, with one flag per ID.</summary>
    public abstract class ArrayBased(int fromId, int toId) : Base(fromId, toId)
    {
        private readonly int _firstId = fromId;
        private readonly bool[] _ids = new bool[toId - fromId];

        protected override void MakeOccupied(int id) => _ids[id - _firstId] = true;

        protected override void MakeFree(int id) => _ids[id - _firstId] = false;

        protected override bool IsOccupied(int id) => _ids[id - _firstId];
    }

    /// <summary>ID generator for large ranges, which stores only the IDs in use.</summary>
    public abstract class DictionaryBased(int fromId, int toId) : Base(fromId, toId)
    {
        private readonly HashSet<int> _ids = [];

        protected override void MakeOccupied(int id) => _ids.Add(id);

        protected override void MakeFree(int id) => _ids.Remove(id);

        protected override bool IsOccupied(int id) => _ids.Contains(id);
    }

    public sealed class Int(int fromId, int toId) : DictionaryBased(fromId, toId)
    {
        public int AcquireId() => AcquireIntId();

        public int AcquireId(int id) => AcquireIntId(id);

        public int AcquireId(int fromId, int toId) => AcquireIntId(fromId, toId);
    }

    public sealed class Short(short fromId, short toId) : ArrayBased(fromId, toId)
    {
        public short AcquireId() => (short)AcquireIntId();

        public short AcquireId(short id) => (short)AcquireIntId(id);

        public short AcquireId(short fromId, short toId) => (short)AcquireIntId(fromId, toId);

        public short AcquireId(short fromId, short toId, short current) => (short)AcquireIntId(fromId, toId, current);
    }

    public sealed class Byte(int fromId, int toId) : ArrayBased(fromId, toId)
    {
        public byte AcquireId() => (byte)AcquireIntId();

        public byte AcquireId(byte id) => (byte)AcquireIntId(id);

        public byte AcquireId(byte fromId, byte toId) => (byte)AcquireIntId(fromId, toId);
    }
}
